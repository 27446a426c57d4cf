#include "../table_rows.h"
#include "base/ad_service.h"
#include "base/online/event_schedule.h"
#include "design/game_tables.h"
#include "design/texts/phrases.h"
#include "features/offers/auto_offer_limiter.h"
#include "features/sales/custom_pack_card_ui.h"
#include "features/sales/customized_pack.h"
#include "features/sales/night_market/black_market_data.h"
#include "features/sales/notices/crystal_sales.h"
#include "features/shop/first_crystal_bonus.h"
#include "features/shop/shop_tabs.h"
#include "features/worldmap/hub_hooks.h"
#include "instant_store.h"
#include "player/money.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "player/shop/purchases.h"
#include "screens/screen_stack.h"
#include "screens/shop_scene_params.h"
#include "ui/text.h"

#include <nlohmann/json.hpp>

#include <set>

class Sales : public PayingPlayer {
protected:
    Sales() { SetTime("10:30:00"); }
    ~Sales() override { EventSchedule::ReplaceWith("[]"); }

    static void SetTime(const std::string& hour, int daysLater = 0) {
        constexpr int64_t kDay = 20'000;  // some day of 2024
        int hours = 0, minutes = 0, seconds = 0;
        std::sscanf(hour.c_str(), "%d:%d:%d", &hours, &minutes, &seconds);
        const int64_t now = (kDay + daysLater) * GameClock::DAY_SECONDS + hours * 3600 + minutes * 60 + seconds;
        GameClock::Reset();
        GameClock::Instance().SetServerTime(GameClock::FromSeconds(now), true);
    }
    static void Announce(const std::vector<int>& types, const std::string& run = "first",
                         const std::string& data = "") {
        const int64_t now = GameClock::Instance().NowInSeconds();
        std::string events;
        for (const int type : types)
            events += std::string(events.empty() ? "" : ",") + "{\"0\":\"" + run + "\",\"1\":" + std::to_string(type) +
                      ",\"2\":\"\",\"3\":" + nlohmann::json(data).dump() + ",\"4\":" + std::to_string(now - 60) +
                      ",\"5\":" + std::to_string(now + 5 * GameClock::DAY_SECONDS) + "}";
        EventSchedule::ReplaceWith("[" + events + "]");
        HubHooks::RefreshAll();
    }
    static void Announce(EventType type, const std::string& run = "first") { Announce(std::vector{int(type)}, run); }
    static BlackMarketData& Market() { return Profile<BlackMarketData>(); }
    static std::vector<int> ShelfIds() {
        std::vector<int> ids;
        for (const auto& pack : Market().PacksOnStall(BlackMarketData::kShelf)) ids.push_back(pack->id);
        return ids;
    }
    template<class T = ShopItemData>
    static std::shared_ptr<const T> FindRow(const char* table, int row) {
        return RowsIn<T>(std::string("EventDataLoader/") + table).at(size_t(row));
    }
    static bool Buy(const std::shared_ptr<const ShopItemData>& row) {
        bool isBought = false;
        Purchases::Buy(row, [&](bool yes, const Gifts&) { isBought = yes; });
        return isBought;
    }
    const std::string closeReward = "wait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene 5\n";
};

TEST_F(Sales, FillTheNightMarketEveryThreeHours) {
    Announce(EventType(16));
    Market().Update();
    const std::vector<int> first = ShelfIds();
    EXPECT_EQ(first.size(), 8u);
    EXPECT_EQ(std::set(first.begin(), first.end()).size(), 8u);
    EXPECT_EQ(Market().PacksOnStall(BlackMarketData::kShelf)[0]->price, 0) << "the first is free";
    for (const int stall : {0, 2, 3, 4}) EXPECT_EQ(Market().PacksOnStall(stall).size(), 1u) << stall;
    SetTime("11:59:58");
    Restart();
    Market().Update();
    EXPECT_EQ(ShelfIds(), first);
    EXPECT_LE(Market().SecondsToRestock(), 2);
    SetTime("12:00:00");
    Market().Update();
    EXPECT_NE(ShelfIds(), first);
}

TEST_F(Sales, SellNightMarketGoodsAsOftenAsStated) {
    Announce(EventType(16));
    Profile<Money>().SetGems(1000), Profile<Money>().SetCrystals(1000);
    const auto pack = Market().PacksOnStall(BlackMarketData::kShelf)[1];
    ASSERT_TRUE(Buy(pack));
    EXPECT_FALSE(Buy(pack));
    Market().Restock();
    const auto shelf = ShelfIds();
    EXPECT_EQ(std::ranges::count(shelf, pack->id), 0) << "once a day";
    SetTime("00:00:01", 1);
    Market().Update();
    EXPECT_TRUE(Purchases::CanBuy(*pack));

    const auto chest = BlackMarketData::Chests()[0];
    ASSERT_TRUE(Buy(chest));
    Restart();
    ASSERT_TRUE(Buy(chest));
    EXPECT_FALSE(Purchases::CanBuy(*chest)) << "twice while the market is here";
    Announce(EventType(16), "second");
    EXPECT_TRUE(Purchases::CanBuy(*chest));
    EventSchedule::ReplaceWith("[]");
    EXPECT_FALSE(Purchases::CanBuy(*chest));
}

TEST_F(Sales, RestockTheNightMarketForGems) {
    Announce(EventType(16));
    ScreenStack::Instance().AddScreen("BlackMarketScene");
    ASSERT_EQ(Play("wait BlackMarketScene\nrun 0.5\n"), "");
    const std::vector<int> first = ShelfIds();
    Profile<Money>().SetGems(50);
    ASSERT_EQ(Play("tap Refresh\nrun 0.3\n"), "");
    EXPECT_NE(ShelfIds(), first);
    EXPECT_EQ(Profile<Money>().Gems(), 0);
    const std::vector<int> second = ShelfIds();
    ASSERT_EQ(Play("tap Refresh\nrun 0.5\n"), "");
    EXPECT_EQ(ShelfIds(), second) << "no gems are left";
}

TEST_F(Sales, RestockTheNightMarketOnlyIfOtherGoodsAreLeft) {
    for (const char* run : {"first", "second"}) {
        Announce(EventType(16), run);
        Profile<Money>().SetGems(5000), Profile<Money>().SetCrystals(5000);
        EXPECT_TRUE(Market().HasOtherPacks());
        for (int visit = 0; visit < 5; ++visit, Market().Restock())
            for (int stall = 0; stall < BlackMarketData::kStallCount; ++stall)
                for (const auto& pack : Market().PacksOnStall(stall)) {
                    const bool isShown = PaymentService::current || !pack->IsSoldForMoney();
                    EXPECT_EQ(isShown, isShown && Buy(pack)) << pack->id;
                }
        ASSERT_TRUE(ShelfIds().empty());
        EXPECT_FALSE(Market().HasOtherPacks()) << run;
        PaymentService::current.reset();  // without a store, packs for money are hidden
    }
    const float gems = Profile<Money>().Gems();
    ScreenStack::Instance().AddScreen("BlackMarketScene");
    ASSERT_EQ(Play("wait BlackMarketScene\nrun 0.5\n"), "");
    Play("tap Refresh\nrun 0.3\n");
    EXPECT_EQ(Profile<Money>().Gems(), gems);
}

TEST_F(Sales, BringAsManyMoreCrystalsAsTheServerAnnounces) {
    const auto pack = GoodsOn(ShopTab::CRYSTALS)[3];
    Profile<FirstCrystalBonus>().MarkUsed(pack->productID);
    const int usual = Purchases::GiftsOf(*pack)[0]->quantity;
    constexpr int kInTable = 20;
    std::string run;
    for (const auto& [data, percent] :
         {std::pair(R"({"ratio":40})", 40), {"", kInTable}, {R"({"ratio":-40})", kInTable}, {"[7", kInTable}}) {
        Announce({49}, run += "again", data);
        EXPECT_EQ(Purchases::GiftsOf(*pack)[0]->quantity, usual + pack->quantity * percent / 100) << data;
        ScreenStack::Instance().OpenMain("SpecialOffer");
        EXPECT_EQ(Play("wait SpecialOffer\nrun 0.5\nexpect Words " +
                       Phrases::GetText("event/special_offer_info", {std::to_string(percent)}) + "\n"),
                  "")
            << data;
        ScreenStack::Instance().OpenMain("MainMenu");
    }
}

TEST_F(Sales, KeepAChestWhileItsDetailsAreOpen) {
    Announce(EventType(16));
    ScreenStack::Instance().AddScreen("BlackMarketScene");
    EXPECT_EQ(Play("wait BlackMarketScene\nrun 0.5\ntap Chests/Pack_31/Window\nrun 31\nback\nrun 1\n"
                   "tap Chests/Pack_31/Buy\n"),
              "");
}

TEST_F(Sales, ShowTheEndOfTheNightMarketIfNoRestockFollows) {
    Announce(EventType(16));
    SetTime("09:30:00", 5);
    ScreenStack::Instance().AddScreen("BlackMarketScene");
    ASSERT_EQ(Play("wait BlackMarketScene\nrun 0.5\n"), "");
    const Node& market = ScreenStack::Instance().FindScreen("BlackMarketScene")->GetNode();
    EXPECT_EQ(market.Find("UntilRestock")->Get<Text>()->ShownText().substr(0, 8), "Ends in ");
}

TEST_F(Sales, DoNotSellAHeroTwice) {
    Announce(EventType(47));
    const auto hero = FindRow("flash_sale_bundle", 1), runes = FindRow("flash_sale_bundle", 7);
    EXPECT_TRUE(Purchases::CanBuy(*hero));
    Rewards::Give(*hero->GetGifts()[0], true, "test");
    EXPECT_FALSE(Purchases::CanBuy(*hero));
    EXPECT_TRUE(Buy(runes));
    EXPECT_TRUE(Buy(runes));
    EXPECT_FALSE(Buy(runes)) << "twice is all";
    ScreenStack::Instance().AddScreen("FlashSaleScene");
    EXPECT_EQ(Play("wait FlashSaleScene\nrun 0.5\ntap Pack_0/Buy\n" + closeReward), "");
}

TEST_F(Sales, LetThePlayerFillBaskets) {
    Announce(EventType(57));
    ScreenStack::Instance().AddScreen("CustomizePackageScene");
    const float gems = Profile<Money>().Gems(), crystals = Profile<Money>().Crystals();
    const std::string pick =
        "wait SelectedYourRewardScene\nrun 0.5\ntap Thing_1\ntap Take\ngone SelectedYourRewardScene 5\n";
    ASSERT_EQ(Play("wait CustomizePackageScene\nrun 0.5\ntap Pack_2/Buy\n" + pick + "tap Pack_2/Buy\n" + pick), "");
    EXPECT_EQ(Profile<Money>().Gems(), gems) << "nothing is bought before both places are full";
    Section::changed.Raise();  // another section is saved, which refreshes the page
    ASSERT_EQ(Play("run 0.5\n"), "");
    ScreenStack::Instance().ReopenMain();  // after a visit to another screen
    ASSERT_EQ(Play("run 0.5\n"), "");
    ASSERT_EQ(Play("tap Pack_3/Buy\n" + pick + "tap Pack_2/Buy\n" + closeReward), "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 60);
    EXPECT_EQ(Profile<Money>().Crystals(), crystals + 50 + 20 + 20);
    EXPECT_EQ(Play("tap Pack_3/Buy\n" + pick + "tap Pack_3/Buy\n" + closeReward), "") << "the chosen items are kept";
}

TEST_F(Sales, PutNoHeroInABasketThatThePlayerGotElsewhere) {
    Announce(EventType(57));
    ScreenStack::Instance().AddScreen("CustomizePackageScene");
    ASSERT_EQ(Play("wait CustomizePackageScene\nrun 0.5\n"), "");
    const auto hero = std::make_shared<BaseItem>(Profile<Progress>().GetHeroesForSale()[0]->id, 1, int(ItemType::Hero));
    auto* card = World::Get().Root().GetInChildren<CustomPackCardUI>();
    const auto offerHero = [&] { card->ShowWithChoices({.row = FindRow("customize_package_bundle", 2)}, {{hero}}); };
    const std::string pick = "wait SelectedYourRewardScene\nrun 0.5\ntap Thing_0\ntap Take\n";
    offerHero();
    card->Buy();
    ASSERT_EQ(Play(pick + "gone SelectedYourRewardScene 5\n"), "");
    Rewards::Give(*hero, true, "test");
    offerHero();
    card->Buy();
    EXPECT_EQ(Play("wait SelectedYourRewardScene\n"), "") << "the place is empty again";
}

// The gift must also come if the sale ends during the video and closes its screen.
TEST_F(Sales, GiveTheBasketWhoseVideoWasWatched) {
    struct LongVideo : AdService {
        Callback answer;
        bool CanShow(AdsPlacementType) const override { return true; }
        void Show(AdsPlacementType, const Callback& given) override { answer = given; }
        bool IsRemote() const override { return false; }
    };
    AdService::current = std::make_unique<LongVideo>();
    Announce(EventType(57));
    ScreenStack::Instance().AddScreen("CustomizePackageScene");
    const std::string pick =
        "tap Pack_1/Buy\nwait SelectedYourRewardScene\nrun 0.5\ntap Thing_0\ntap Take\ngone SelectedYourRewardScene "
        "5\n";
    ASSERT_EQ(Play("wait CustomizePackageScene\nrun 0.5\n" + pick + pick + "tap Pack_1/Buy\nrun 0.5\n"), "");
    const float gems = Profile<Money>().Gems();
    EventSchedule::ReplaceWith("[]");
    Play("gone CustomizePackageScene 5\nrun 1\nback\nrun 0.5\n");
    static_cast<LongVideo&>(*AdService::current).answer(AdService::FINISHED);
    EXPECT_EQ(Play("wait RewardGiftPopupScene\n"), "");
    EXPECT_GE(Profile<Money>().Gems(), gems + 5);
    AdService::current.reset();
}

TEST_F(Sales, KeepChosenItemsUntilTheyArePaidFor) {
    struct SlowStore : InstantStore {
        std::string pendingOrder;
        void Buy(const std::string& order, const std::string&, const std::string&) override { pendingOrder = order; }
    };
    auto slow = std::make_unique<SlowStore>();
    const std::string& order = slow->pendingOrder;
    PaymentService::current = std::move(slow);
    Announce(EventType(57));
    const auto basket = FindRow<SaleBundleItemData>("customize_package_bundle", 2);
    Purchases::Buy(
        std::make_shared<CustomizedPack>(basket, Gifts{std::make_shared<BaseItem>(0, 3, int(ItemType::RuneKeyOpen))}),
        {});
    Restart();
    const float gems = Profile<Money>().Gems(), keys = Profile<Money>().RuneKeys();
    for (int i = 0; i < 2; ++i) PaymentService::orderAnswered.RaiseGuarded(order, true);
    EXPECT_EQ(Profile<Money>().Gems(), gems + 60);
    EXPECT_EQ(Profile<Money>().RuneKeys(), keys + 3);
    EXPECT_FALSE(Purchases::CanBuy(*basket)) << "the purchase counts";
}

TEST_F(Sales, CountHowOftenAPackWasBought) {
    Announce(EventType(69));
    ScreenStack::Instance().AddScreen("FlashSale2023Scene");
    const std::string pick =
        "tap Pack_0/Buy\nwait SelectedYourRewardScene\nrun 0.5\ntap Thing_0\ntap Take\n"
        "gone SelectedYourRewardScene 5\n";
    EXPECT_EQ(Play("wait FlashSale2023Scene\nrun 0.5\nexpect Pack_0/Left Taken: 0/2\n" + pick + "tap Pack_0/Buy\n" +
                   closeReward + "expect Pack_0/Left Taken: 1/2\n"),
              "");
}

TEST_F(Sales, AskForTheHeroBeforeThePayment) {
    Announce(EventType(34));
    ScreenStack::Instance().AddScreen("ZozaduvLaunchEventScene");
    ASSERT_EQ(
        Play("wait ZozaduvLaunchEventScene\nrun 0.5\ntap Pack_2/Buy\nwait ZozaduvLaunchSelectHeroScene\nrun 0.5\n"
             "expect ZozaduvLaunchSelectHeroScene/Label $6.99\ntap Thing_0\ntap ZozaduvLaunchSelectHeroScene/Buy\n" +
             closeReward),
        "");
    EXPECT_TRUE(Profile<Progress>().IsHeroUnlocked(12));
    EXPECT_FALSE(Purchases::CanBuy(*FindRow("zozaduv_launch", 0))) << "the hero is unlocked already";
}

TEST_F(Sales, SellNoHeroUnlockedDuringTheChoice) {
    Announce(EventType(34));
    ScreenStack::Instance().AddScreen("ZozaduvLaunchEventScene");
    ASSERT_EQ(Play("wait ZozaduvLaunchEventScene\nrun 0.5\ntap Pack_2/Buy\nwait ZozaduvLaunchSelectHeroScene\nrun 0.5\n"
                   "tap Thing_0\n"),
              "");
    const int chosen = Profile<Progress>().GetHeroesForSale({12})[0]->id;
    Rewards::Give(BaseItem(chosen, 1, int(ItemType::Hero)), true, "test");
    EXPECT_EQ(Play("run 0.5\ntap ZozaduvLaunchSelectHeroScene/Buy\nrun 1\ngone RewardGiftPopupScene 0\nwait "
                   "ZozaduvLaunchSelectHeroScene\n"
                   "tap Thing_0\ntap ZozaduvLaunchSelectHeroScene/Buy\n" +
                   closeReward),
              "");
}

TEST_F(Sales, MakeCrystalsCheaper) {
    Announce(EventType(54));
    ScreenStack::Instance().PopUp("CrystalSaleScene");
    EXPECT_EQ(Play("wait CrystalSaleScene\nrun 0.5\ntap Go\nwait ShopScene\nrun 0.5\nexpect Item_5/Label $6.99\n"
                   "expect Item_5/OldPrice $9.99\n"),
              "");
}

// The card changes exactly when the sale ends, and a purchase brings what the card shows.
TEST_F(Sales, EndCrystalPricesExactlyOnTime) {
    Profile<Money>().SetVipPoints(5000);  // brings a tenth more, and no purchase reaches a new level
    const auto buy = [&](const std::string& price, int crystals) {
        const float before = Profile<Money>().Crystals();
        EXPECT_EQ(Play("run 1\nexpect Item_5/Label " + price + "\nexpect Item_5/Quantity " + std::to_string(crystals) +
                       "\ntap Item_5/Buy\nrun 0.5\n"),
                  "");
        EXPECT_EQ(Profile<Money>().Crystals() - before, crystals);
    };
    ScreenStack::Instance().OpenMain(ShopSceneParams{int(ShopTab::CRYSTALS)});
    ASSERT_EQ(Play("wait ShopScene\n"), "");
    SetTime("10:30:00");  // the clock runs on while a slow machine opens the shop
    Announce(EventType(54));
    SetTime("10:29:45", 5);
    buy("$6.99", 2000);  // the first pack of a kind brings half as much again
    SetTime("10:30:00", 5);
    buy("$9.99", 2000);
    SetTime("10:30:00", 5);
    Announce(EventType(49));
    SetTime("10:29:45", 10);
    buy("$9.99", 1625);
    SetTime("10:30:00", 10);
    buy("$9.99", 1375);
}

TEST_F(Sales, OpenByThemselvesOnceADay) {
    static std::string came;
    static bool isAsked = true;  // false for the following tests, since hooks cannot be removed
    const HubHooks::DailyPopup first(-9, "one", [] { return isAsked && (came += "1", true); });
    const HubHooks::DailyPopup second(-8, "another", [] { return isAsked && (came += "2", true); });
    HubHooks::OpenNextPopup(), HubHooks::OpenNextPopup();
    Restart();
    HubHooks::OpenNextPopup();
    EXPECT_EQ(came, "12");
    SetTime("00:00:01", 1);
    HubHooks::OpenNextPopup();
    EXPECT_EQ(came, "121");
    isAsked = false;
}

// Which sale takes the only turn of a day must not depend on the order in which the linker arranges the source files.
TEST_F(Sales, OpenByThemselvesInAFixedOrder) {
    for (int map = 0; map < 15; ++map) Profile<Progress>().GetMap(map)->stars = 3;
    LocalStorage& settings = LocalStorage::Get();
    settings.SetInt(AutoOfferLimiter::kPlayTimeKey, 1800);
    Announce({16, 31, 33, 34, 47, 49, 54, 57, 69});
    std::vector<std::string> opened;
    while (HubHooks::OpenNextPopup()) {
        settings.SetInt("unasked_offer", 0);  // else the next one would wait until tomorrow
        for (const std::string& key : settings.KeysWithPrefix("opened_by_itself/"))
            if (!std::ranges::count(opened, key)) opened.push_back(key);
    }
    std::string sales;
    for (const std::string& key : opened) sales += key.substr(key.find('/') + 1) + " ";
    EXPECT_TRUE(
        sales.ends_with("SpecialOffer CrystalSaleScene BlackFridayEventScene FlashSale2023Scene "
                        "CustomizePackageScene BlackMarketScene ZozaduvPreLaunchEventScene "
                        "ZozaduvLaunchEventScene FlashSaleScene "))
        << sales;
}

TEST_F(Sales, CanBeMutedForTheRestOfTheDay) {
    Announce(EventType(54));
    ScreenStack::Instance().PopUp("CrystalSaleScene");
    ASSERT_EQ(Play("wait CrystalSaleScene\nrun 0.5\ntap Switch\nback\ngone CrystalSaleScene 3\n"), "");
    Restart();
    EXPECT_TRUE(Profile<CheaperCrystalsData>().IsMutedToday());
    SetTime("00:00:01", 1);
    EXPECT_FALSE(Profile<CheaperCrystalsData>().IsMutedToday());
}
