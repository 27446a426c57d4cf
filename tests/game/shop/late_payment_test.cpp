#include "base/start_step.h"
#include "features/heroes/hero_scene_params.h"
#include "features/worldmap/hero_button_ui.h"
#include "features/worldmap/team_choice.h"
#include "instant_store.h"
#include "manual_store.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "player/shop/purchase_data.h"
#include "player/shop/purchase_handler.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

TEST_F(PayingPlayer, LatePaymentsCloseNoPopupAboveTheOffer) {
    auto& store = static_cast<ManualStore&>(*(PaymentService::current = std::make_unique<ManualStore>()));
    ScreenStack::Instance().PopUp("FirstIAPScene");
    ASSERT_EQ(Play("wait FirstIAPScene\nrun 0.5\ntap FirstIAPScene/Buy\nrun 0.5\n"), "");
    Popups::ShowMessage("Details");
    ASSERT_EQ(Play("wait NotifyRequireLargePopupScene\nrun 0.5\n"), "");
    store.ConfirmPayment(store.orders.at(0));
    EXPECT_EQ(Play("wait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene 5\nrun 0.5\n"
                   "wait NotifyRequireLargePopupScene\nback\ngone NotifyRequireLargePopupScene 5\n"
                   "gone FirstIAPScene 5\n"),
              "");
}

// Another language reloads everything that is stored.
TEST_F(PayingPlayer, AChangeOfLanguageKeepsAPendingOrder) {
    auto& store = static_cast<ManualStore&>(*(PaymentService::current = std::make_unique<ManualStore>()));
    ScreenStack::Instance().PopUp("FirstIAPScene");
    ASSERT_EQ(Play("wait FirstIAPScene\nrun 0.5\ntap FirstIAPScene/Buy\nrun 0.5\n"), "");
    StartStep::RunAll();
    ASSERT_EQ(Play("run 0.5\ntap FirstIAPScene/Buy\nrun 0.5\n"), "");
    EXPECT_EQ(store.orders.size(), 1);
}

// An update may have removed the pack from its table, or given its row to another pack.
TEST_F(PayingPlayer, ReceivesPacksThatAreNoLongerSold) {
    for (const auto& [type, rules] : PurchaseHandler::All()) {
        SCOPED_TRACE(NameOf(type));
        const std::string order = Profile<PurchaseData>().NewOrder();
        PendingPurchase& purchase = Profile<PurchaseData>().pending[order];
        purchase.rowId = 99, purchase.type = int(type), purchase.productId = "removed_pack";
        purchase.Put({std::make_shared<BaseItem>(0, 7, int(ItemType::Gem))});
        const float before = Profile<Money>().Gems();
        PaymentService::orderAnswered.RaiseGuarded(order, true);
        EXPECT_EQ(Profile<Money>().Gems(), before + 7);
    }
}

TEST_F(PayingPlayer, HeroesUnlockedMeanwhileAppearInTheTeamChoice) {
    constexpr int kHero = 6;
    ScreenStack::Instance().PopUp(TeamChoice{{.mapId = 1}, {}});
    ASSERT_EQ(Play("wait SelectHeroScene\nrun 0.5\n"), "");
    const auto* face = ScreenStack::Instance().Front()->GetNode().Find("Hero_6")->Get<HeroButtonUI>();
    EXPECT_TRUE(face->lockGo->IsActiveSelf());
    Rewards::Give(BaseItem(kHero, 1, int(ItemType::Hero)), true, "test");
    ASSERT_EQ(Play("run 0.5\n"), "");
    EXPECT_FALSE(face->lockGo->IsActiveSelf());
}

TEST_F(PayingPlayer, LateSkinsOpenAPopupIfAnotherHeroIsShown) {
    constexpr int kNimbus = 8;  // the skin of this hero costs money
    auto& store = static_cast<ManualStore&>(*(PaymentService::current = std::make_unique<ManualStore>()));
    Profile<Progress>().GetHeroItem(kNimbus)->SetUnlocked(true);
    ScreenStack::Instance().OpenMain(HeroSceneParams{kNimbus});
    ASSERT_EQ(Play("wait HeroScene\nrun 0.5\ntap SkinsTab\nrun 0.3\ntap Skin_1/Buy\nrun 0.3\ntap Hero_0\nrun 0.3\n"),
              "");
    store.ConfirmPayment(store.orders.at(0));
    EXPECT_EQ(Play("wait RewardGiftPopupScene 1\n"), "");
}
