#include "base/start_step.h"
#include "features/heroes/hero_visit.h"
#include "features/worldmap/button_hero_ui.h"
#include "features/worldmap/team_choice.h"
#include "patient_store.h"
#include "paying_store.h"
#include "player/rewards.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

TEST_F(PayingPlayer, GoesOnReadingWhenTheOfferBelowIsPaidLate) {
    auto& store = static_cast<PatientStore&>(*(Store::current = std::make_unique<PatientStore>()));
    ScreenStack::Instance().PopUp("FirstIAPScene");
    ASSERT_EQ(Play("wait FirstIAPScene\nrun 0.5\ntap FirstIAPScene/Buy\nrun 0.5\n"), "");
    Popups::Explain("Details");
    ASSERT_EQ(Play("wait NotifyRequireLargePopupScene\nrun 0.5\n"), "");
    store.Pay(store.orders.at(0));
    EXPECT_EQ(Play("wait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene 5\nrun 0.5\n"
                   "wait NotifyRequireLargePopupScene\nback\ngone NotifyRequireLargePopupScene 5\n"
                   "gone FirstIAPScene 5\n"),
              "");
}

// Another language reads all that is stored anew.
TEST_F(PayingPlayer, PaysOnceAlsoWhenHeChoosesAnotherLanguageMeanwhile) {
    auto& store = static_cast<PatientStore&>(*(Store::current = std::make_unique<PatientStore>()));
    ScreenStack::Instance().PopUp("FirstIAPScene");
    ASSERT_EQ(Play("wait FirstIAPScene\nrun 0.5\ntap FirstIAPScene/Buy\nrun 0.5\n"), "");
    StartStep::RunAll();
    ASSERT_EQ(Play("run 0.5\ntap FirstIAPScene/Buy\nrun 0.5\n"), "");
    EXPECT_EQ(store.orders.size(), 1);
}

TEST_F(PayingPlayer, SeesWhoHasJustJoinedHimAmongThoseWhoMayComeAlong) {
    constexpr int kHero = 6;
    ScreenStack::Instance().PopUp(TeamChoice{{.map = 1}, {}});
    ASSERT_EQ(Play("wait SelectHeroScene\nrun 0.5\n"), "");
    const auto* face = ScreenStack::Instance().Front()->GetNode().Find("Hero_6")->Get<ButtonHeroUI>();
    EXPECT_TRUE(face->lockGo->IsActiveSelf());
    Rewards::AddData(BaseItem(kHero, 1, int(ItemType::Hero)), true, "test");
    ASSERT_EQ(Play("run 0.5\n"), "");
    EXPECT_FALSE(face->lockGo->IsActiveSelf());
}

TEST_F(PayingPlayer, SeesClothesThatArriveWhileHeLooksAtAnotherHero) {
    constexpr int kNimbus = 8;  // his cost money
    auto& store = static_cast<PatientStore&>(*(Store::current = std::make_unique<PatientStore>()));
    Profile<Progress>().GetHeroItem(kNimbus)->SetUnlock(true);
    ScreenStack::Instance().OpenMain(HeroVisit{kNimbus});
    ASSERT_EQ(Play("wait HeroScene\nrun 0.5\ntap SkinsTab\nrun 0.3\ntap Skin_1/Buy\nrun 0.3\ntap Hero_0\nrun 0.3\n"),
              "");
    store.Pay(store.orders.at(0));
    EXPECT_EQ(Play("wait RewardGiftPopupScene 1\n"), "");
}
