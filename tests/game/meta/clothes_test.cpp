#include "../events/event_fixture.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/units/hero_skin_data.h"
#include "design/units/hero_tables.h"
#include "features/events/hearts_day/hearts_day_data.h"
#include "features/events/midwinter/midwinter_data.h"
#include "features/heroes/hero_item_ui.h"
#include "features/heroes/hero_visit.h"
#include "features/heroes/skin_offers.h"
#include "player/heroes/hero_skin.h"
#include "player/progress.h"
#include "player/shop/purchase_table.h"
#include "player/shop/purchases.h"

// Clothes that gems alone do not buy: Master Nimbus' cost money, and Hearts' Day has them, too; Celandine's come at
// Midwinter alone.
class Clothes : public DuringEvent {
protected:
    static constexpr int kNimbus = 8, kCelandine = 9;
    explicit Clothes(EventType event) : DuringEvent(event) {
        for (int map = 0; map < 4; ++map) Profile<Progress>().GetMap(map)->star = 3;  // the map shows events
        ScreenStack::Instance().OpenMain("MainMenu");
    }
    std::string PlayIn(int hero, const std::string& taps) {
        ScreenStack::Instance().AddScreen(HeroVisit{hero});
        return Play("wait HeroScene\nrun 0.5\ntap SkinsTab\nrun 0.2\n" + taps);
    }
    static bool Has(int hero) { return Profile<Progress>().GetHeroItem(hero)->CheckSkinOwner(1); }
    static std::shared_ptr<const UnlockHeroSkinItemData> OfferFor(int hero) {
        for (const auto& skin : Tables::heroSkins)
            if (skin->heroId == hero && skin->skinId == 1) return SkinOffers::Find(*skin);
        return nullptr;
    }
    static void EndEvent() { EventList::Read("[]"), HubHooks::RefreshDay(); }
};

class ClothesAtMidwinter : public Clothes {
protected:
    ClothesAtMidwinter() : Clothes(MidwinterData::TYPE) {}
};

TEST_F(ClothesAtMidwinter, AreEarnedThereAndNotSold) {
    Profile<MidwinterData>().snowflakes = 120;
    ASSERT_EQ(PlayIn(kCelandine,
                     "gone Skin_1/Buy\nexpect Skin_1/Event Midwinter\ntap Skin_1/Go\nwait MerryChristmasEventScene\n"
                     "gone HeroScene\nrun 0.5\ntap Swap\nwait ChristmasEventExchangeScene\nrun 0.5\ndrag Exchange_3 0 "
                     "-300\nrun 1\ntap Exchange_6\n"
                     "wait RequireBuyItemScene\nrun 0.5\ntap Ok\n" +
                         close + "back\ngone ChristmasEventExchangeScene 5\nback\ngone MerryChristmasEventScene\n"),
              "");
    EXPECT_TRUE(Has(kCelandine));
    EXPECT_EQ(PlayIn(kCelandine, "wait Skin_1/New\ngone Skin_1/Go\ngone Skin_1/Buy\n"), "");
}

TEST_F(ClothesAtMidwinter, SayWhenTheyComeAgain) {
    EndEvent();
    EXPECT_EQ(
        PlayIn(kCelandine, "expect Skin_1/EventToCome Earned during Midwinter\ngone Skin_1/Go\ngone Skin_1/Buy\n"), "");
    EXPECT_FALSE(Purchases::CanBuy(*OfferFor(kCelandine)));
    Store::current.reset();
    EXPECT_TRUE(OfferFor(kCelandine)->isLock) << "also where nothing is sold for money";
}

TEST_F(ClothesAtMidwinter, LeadNobodyThereBeforeTheMapDoes) {
    Profile<Progress>().GetMap(3)->star = 0;
    EXPECT_EQ(PlayIn(kCelandine, "gone Skin_1/Go\nwait Skin_1/EventToCome\n"), "");
}

class ClothesOnHeartsDay : public Clothes {
protected:
    ClothesOnHeartsDay() : Clothes(HeartsDayData::TYPE) {}
};

TEST_F(ClothesOnHeartsDay, CostMoneyOnlyWhenItIsOver) {
    EXPECT_EQ(PlayIn(kNimbus, "gone Skin_1/Buy\ntap Skin_1/Go\nwait Valentines\nrun 0.5\nback\ngone Valentines\n"), "");
    EndEvent();
    const float favour = Profile<Money>().VipPoint();
    const auto offer = OfferFor(kNimbus);
    EXPECT_EQ(PlayIn(kNimbus,
                     "gone Skin_1/Go\nexpect Skin_1/Buy/Label $0.99\nexpect Skin_1/Points +10\ntap Skin_1/Buy\n"
                     "run 0.2\nwait Skin_1/New\ngone Skin_1/Buy\ngone Skin_1/Points\n"),
              "");
    EXPECT_EQ(Profile<Money>().VipPoint(), favour + 10);
    EXPECT_FALSE(Purchases::CanBuy(*offer)) << "the second tap of two";
    Restart();
    EXPECT_TRUE(Has(kNimbus));
}

TEST_F(ClothesOnHeartsDay, LeadThereWithoutClosingTheHeroRoom) {
    bool isClosed = false;
    ScreenStack::Instance().AddScreen(HeroVisit{kNimbus}, [&] { isClosed = true; });
    EXPECT_EQ(Play("wait HeroScene\nrun 0.5\ntap SkinsTab\nrun 0.2\ntap Skin_1/Go\nwait Valentines\nrun 0.5\n"), "");
    EXPECT_FALSE(isClosed) << "the choice of a team waits for that, and would open above the event";
    EXPECT_EQ(Play("back\ngone Valentines\nwait HeroScene\n"), "");
}

TEST_F(ClothesOnHeartsDay, WaitWithoutABadgeForAHeroWhoIsNotThereYet) {
    HeroItem* nimbus = Profile<Progress>().GetHeroItem(kNimbus);
    nimbus->SetUnlock(false);
    nimbus->GetAllSkin().AddSkin(1);
    EXPECT_EQ(HeroItemUI::CountNews(*nimbus), 0) << "he could not put them on to be rid of it";
    nimbus->SetUnlock(true);
    EXPECT_EQ(HeroItemUI::CountNewClothes(*nimbus), 1);
}

TEST_F(ClothesOnHeartsDay, CostGemsWhereNothingIsSoldForMoney) {
    EndEvent();
    Store::current.reset();
    Profile<Money>().SetGem(float(OfferFor(kNimbus)->itemBuyQuantity));
    EXPECT_EQ(PlayIn(kNimbus, "gone Skin_1/Points\ntap Skin_1/Buy\nrun 0.2\nwait Skin_1/New\n"), "");
    EXPECT_EQ(Profile<Money>().Gem(), 0);
}

TEST_F(ClothesOnHeartsDay, ArriveAfterARestart) {
    ShopItemData paid;  // all that is known of them then
    paid.SetData(7, 1, int(ItemType::SaleBundle));
    paid.productID = OfferFor(kNimbus)->productID;
    EXPECT_STREQ(PurchaseTable::Find(paid)->source, "buy_skin");
}
