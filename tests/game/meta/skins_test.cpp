#include "../events/event_fixture.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/units/hero_skin_data.h"
#include "design/units/hero_tables.h"
#include "features/events/hearts_day/hearts_day_data.h"
#include "features/events/midwinter/midwinter_data.h"
#include "features/heroes/hero_item_ui.h"
#include "features/heroes/hero_scene_params.h"
#include "features/heroes/skin_offers.h"
#include "player/heroes/hero_skins.h"
#include "player/progress.h"
#include "player/shop/purchase_handler.h"
#include "player/shop/purchases.h"

// Skins that cannot simply be bought for gems: that of Master Nimbus costs money and can be earned on Hearts Day, that
// of Celandine can only be earned at Midwinter.
class SkinTest : public DuringEvent {
protected:
    static constexpr int kNimbus = 8, kCelandine = 9;
    explicit SkinTest(EventType event) : DuringEvent(event) {
        for (int map = 0; map < 4; ++map) Profile<Progress>().GetMap(map)->stars = 3;  // the map shows events
        ScreenStack::Instance().OpenMain("MainMenu");
    }
    std::string PlayInHeroRoom(int hero, const std::string& taps) {
        ScreenStack::Instance().AddScreen(HeroSceneParams{hero});
        return Play("wait HeroScene\nrun 0.5\ntap SkinsTab\nrun 0.2\n" + taps);
    }
    static bool HasSkin(int hero) { return Profile<Progress>().GetHeroItem(hero)->OwnsSkin(1); }
    static std::shared_ptr<const UnlockHeroSkinItemData> FindOffer(int hero) {
        for (const auto& skin : Tables::heroSkins)
            if (skin->heroId == hero && skin->skinId == 1) return SkinOffers::Find(*skin);
        return nullptr;
    }
    static void EndEvent() { EventSchedule::ReplaceWith("[]"), HubHooks::RefreshAll(); }
};

class SkinsAtMidwinter : public SkinTest {
protected:
    SkinsAtMidwinter() : SkinTest(MidwinterData::TYPE) {}
};

TEST_F(SkinsAtMidwinter, AreEarnedThereAndNotSold) {
    Profile<MidwinterData>().snowflakes = 120;
    ASSERT_EQ(PlayInHeroRoom(
                  kCelandine,
                  "gone Skin_1/Buy\nexpect Skin_1/Event Midwinter\ntap Skin_1/Go\nwait MerryChristmasEventScene\n"
                  "gone HeroScene\nrun 0.5\ntap Swap\nwait ChristmasEventExchangeScene\nrun 0.5\ndrag Exchange_3 0 "
                  "-300\nrun 1\ntap Exchange_6\n"
                  "wait RequireBuyItemScene\nrun 0.5\ntap Ok\n" +
                      closeReward + "back\ngone ChristmasEventExchangeScene 5\nback\ngone MerryChristmasEventScene\n"),
              "");
    EXPECT_TRUE(HasSkin(kCelandine));
    EXPECT_EQ(PlayInHeroRoom(kCelandine, "wait Skin_1/New\ngone Skin_1/Go\ngone Skin_1/Buy\n"), "");
}

TEST_F(SkinsAtMidwinter, NameTheEventThatGivesThem) {
    EndEvent();
    EXPECT_EQ(PlayInHeroRoom(kCelandine,
                             "expect Skin_1/EventToCome Earned during Midwinter\ngone Skin_1/Go\ngone Skin_1/Buy\n"),
              "");
    EXPECT_FALSE(Purchases::CanBuy(*FindOffer(kCelandine)));
    PaymentService::current.reset();
    EXPECT_TRUE(FindOffer(kCelandine)->isLocked) << "also where nothing is sold for money";
}

TEST_F(SkinsAtMidwinter, HaveNoEventLinkBeforeTheMapHasOne) {
    Profile<Progress>().GetMap(3)->stars = 0;
    EXPECT_EQ(PlayInHeroRoom(kCelandine, "gone Skin_1/Go\nwait Skin_1/EventToCome\n"), "");
}

class SkinsOnHeartsDay : public SkinTest {
protected:
    SkinsOnHeartsDay() : SkinTest(HeartsDayData::TYPE) {}
};

TEST_F(SkinsOnHeartsDay, AreSoldForMoneyOnlyAfterTheEvent) {
    EXPECT_EQ(
        PlayInHeroRoom(kNimbus, "gone Skin_1/Buy\ntap Skin_1/Go\nwait Valentines\nrun 0.5\nback\ngone Valentines\n"),
        "");
    EndEvent();
    const float favour = Profile<Money>().VipPoints();
    const auto offer = FindOffer(kNimbus);
    EXPECT_EQ(PlayInHeroRoom(kNimbus,
                             "gone Skin_1/Go\nexpect Skin_1/Buy/Label $0.99\nexpect Skin_1/Points +10\ntap Skin_1/Buy\n"
                             "run 0.2\nwait Skin_1/New\ngone Skin_1/Buy\ngone Skin_1/Points\n"),
              "");
    EXPECT_EQ(Profile<Money>().VipPoints(), favour + 10);
    EXPECT_FALSE(Purchases::CanBuy(*offer)) << "the second tap of a double tap";
    Restart();
    EXPECT_TRUE(HasSkin(kNimbus));
}

TEST_F(SkinsOnHeartsDay, OpenTheEventWithoutClosingTheHeroRoom) {
    bool isClosed = false;
    ScreenStack::Instance().AddScreen(HeroSceneParams{kNimbus}, [&] { isClosed = true; });
    EXPECT_EQ(Play("wait HeroScene\nrun 0.5\ntap SkinsTab\nrun 0.2\ntap Skin_1/Go\nwait Valentines\nrun 0.5\n"), "");
    EXPECT_FALSE(isClosed) << "the choice of a team waits for that, and would open above the event";
    EXPECT_EQ(Play("back\ngone Valentines\nwait HeroScene\n"), "");
}

TEST_F(SkinsOnHeartsDay, HaveNoBadgeForLockedHeroes) {
    HeroItem* nimbus = Profile<Progress>().GetHeroItem(kNimbus);
    nimbus->SetUnlocked(false);
    nimbus->GetSkins().AddSkin(1);
    EXPECT_EQ(HeroItemUI::CountForBadge(*nimbus), 0) << "the player could not wear the skin to clear the badge";
    nimbus->SetUnlocked(true);
    EXPECT_EQ(HeroItemUI::CountNewSkins(*nimbus), 1);
}

TEST_F(SkinsOnHeartsDay, CostGemsWithoutAStore) {
    PaymentService::current.reset();
    EXPECT_EQ(PlayInHeroRoom(kNimbus, "gone Skin_1/Buy\nwait Skin_1/Go\nback\ngone HeroScene\n"), "");
    EndEvent();
    Profile<Money>().SetGems(float(FindOffer(kNimbus)->currencyPrice));
    EXPECT_EQ(PlayInHeroRoom(kNimbus, "gone Skin_1/Points\ntap Skin_1/Buy\nrun 0.2\nwait Skin_1/New\n"), "");
    EXPECT_EQ(Profile<Money>().Gems(), 0);
}

TEST_F(SkinsOnHeartsDay, ArriveAfterARestart) {
    ShopItemData paid;  // all that is stored about the purchase
    paid.SetData(7, 1, int(ItemType::SaleBundle));
    paid.productID = FindOffer(kNimbus)->productID;
    EXPECT_STREQ(PurchaseHandler::FindRules(paid)->source, "buy_skin");
}
