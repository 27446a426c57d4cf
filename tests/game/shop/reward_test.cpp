#include "../game_snapshot.h"
#include "../played_screens.h"
#include "../videos/instant_videos.h"
#include "base/game_clock.h"
#include "base/kest_analytics.h"
#include "battle/battle.h"
#include "design/goods/rune_item.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/goods/shop_tables.h"
#include "features/invest/invest.h"
#include "features/monthly_cards/monthly_cards.h"
#include "features/offers/starter_pack.h"
#include "features/runes/free_chest.h"
#include "features/shop/first_crystal_bonus.h"
#include "features/shop/shop_bundles.h"
#include "features/shop/shop_packs.h"
#include "features/worldmap/hub_hooks.h"
#include "instant_store.h"
#include "player/can_acquire.h"
#include "player/item_choice.h"
#include "player/runes/rune_events.h"
#include "player/shop/payments.h"
#include "player/shop/purchases.h"
#include "player/shop/purple_towers.h"
#include "screens/popups.h"
#include "screens/rewards/item_view_ui.h"
#include "screens/rewards/item_views.h"
#include "screens/rewards/reward_item_ui.h"
#include "screens/rewards/reward_texts.h"
#include "screens/screen_stack.h"

static std::shared_ptr<BaseItem> MakeItem(ItemType type, int id = 0, int quantity = 1) {
    return std::make_shared<BaseItem>(id, quantity, int(type));
}

static std::string DescribeGifts(const Gifts& gifts) {  // "Gem*30 Rune:2*1"
    std::string text;
    for (const auto& gift : gifts) {
        text += NameOf(gift->ItemType());
        if (gift->id) text.append(":").append(std::to_string(gift->id));
        text.append("*").append(std::to_string(gift->quantity)).append(" ");
    }
    return text;
}

class RewardsTest : public Profiles {
protected:
    // Records each report of goods, such as "earn_virtual_currency money/Gem 50".
    struct ReportRecorder : Engine::Tracked {
        std::string text;
        ReportRecorder() { KestAnalytics::EventLogged.Add<&ReportRecorder::OnReported>(this); }
        void OnReported(const std::string& name, const KestAnalytics::Details& details) {
            const auto detail = [&](const char* key) { return KestAnalytics::ToText(details.at(key)); };
            if (details.contains("item_brand"))
                text += name.substr(0, name.find('_')) + " " + detail("item_category") + "/" + detail("item_brand") +
                        " " + detail("value") + " ";
        }
    };
    ReportRecorder reports;
};

TEST_F(RewardsTest, EachItemTypeChangesItsOwnBalance) {
    const struct {
        ItemType type;
        int id, quantity;
        float (*value)();
        float after;
        std::string report;
    } cases[] = {
        {ItemType::Gem, 0, 50, [] { return Profile<Money>().Gems(); }, 90, "earn money/Gem 50 "},
        {ItemType::Gem, 0, -40, [] { return Profile<Money>().Gems(); }, 0, "spend money/Gem 40 "},
        {ItemType::Crystal, 0, 5, [] { return Profile<Money>().Crystals(); }, 25, "earn money/Crystal 5 "},
        {ItemType::RuneKeyOpen, 0, 2, [] { return Profile<Money>().RuneKeys(); }, 3, "earn money/RuneKeyOpen 2 "},
        {ItemType::ANCIENT_COIN, 0, 7, [] { return float(Profile<Money>().AncientCoins()); }, 7,
         "earn money/ANCIENT_COIN 7 "},
        {ItemType::Vip, 0, 2, [] { return Profile<Money>().VipLevel(); }, 2, "earn money/Vip 2 "},
        {ItemType::VipPoint, 0, 1, [] { return Profile<Money>().VipPoints(); }, 1, "earn money/VipPoint 1 "},
        {ItemType::Power, 3, 4, [] { return float(Profile<Progress>().GetPowerItem(3)->quantity); }, 6,
         "earn items/Power 4 "},
        {ItemType::Power, 99, 4, [] { return float(Profile<Progress>().powerItems.size()); }, 5, ""},
        {ItemType::Power, -1, 4, [] { return float(Profile<Progress>().powerItems.size()); }, 5, ""},
        {ItemType::Hero, 3, 1, [] { return float(Profile<Progress>().IsHeroUnlocked(3)); }, 1,
         "earn character/Hero 1 "},
        {ItemType::Hero, 99, 1, [] { return float(Profile<Progress>().CountUnlockedHeroes()); }, 1, ""},
        {ItemType::UpLevelHero, 0, 3, [] { return float(Profile<Progress>().heroes[0].level); }, 3, ""},
        {ItemType::UpLevelHero, 0, 99, [] { return float(Profile<Progress>().heroes[0].level); }, 20, ""},
        {ItemType::UnlockMap, 4, 2, [] { return float(Profile<Progress>().maps[4].stars); }, 2,
         "earn other/UnlockMap 2 "},
        {ItemType::UnlockMap, -1, 2, [] { return float(Profile<Money>().NormalStars()); }, 0, ""},
        {ItemType::UnlockMapTo, 4, 99, [] { return float(Profile<Money>().NormalStars()); }, 15,
         "earn other/UnlockMapTo 99 "},
        {ItemType::UnlockMapTo, 40, 1, [] { return float(Profile<Money>().NormalStars()); }, 0, ""},
        {ItemType::CrystalMineLevel, 0, 2, [] { return float(Profile<MineData>().Level()); }, 2,
         "earn money/CrystalMineLevel 1 "},
        {ItemType::UnlockTowerPurple, 2, 1, [] { return float(Battle::Current().CanBuild(2, 3, 2)); }, 1,
         "earn items/UnlockTowerPurple 1 "},
        {ItemType::UnlockTowerPurple, 4, 1, [] { return float(Profile<PurpleTowers>().Missing().size()); }, 4, ""},
        {ItemType::RivavSkin, 1, 1, [] { return float(Profile<HeroEquipment>().OwnsSkin(HeroType::Wren, 1)); }, 1,
         "earn skin/RivavSkin 1 "},
        {ItemType::Invest, 0, 30, [] { return float(Invest::DaysLeft()); }, 30, "earn other/Invest 1 "},
        {ItemType::MINI_MONTHLY_CARD, 0, 30, [] { return float(Profile<MonthlyCards>().CanClaim(MonthlyCard::MINI)); },
         1, "earn other/MINI_MONTHLY_CARD 1 "},
        {ItemType::SpecialItem, int(SpecialItemType::PowerUpPack), 1,
         [] { return float(Profile<Progress>().GetPowerItem(4)->quantity); }, 3,
         "earn items/Power 1 earn items/Power 1 earn items/Power 1 earn items/Power 1 earn items/Power 1 "},
        {ItemType::GiftRandom, 99, 1, [] { return Profile<Money>().Gems(); }, 40, ""},
        {ItemType::Quest, 0, 1, [] { return Profile<Money>().Gems(); }, 40, ""},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(NameOf(test.type) + " " + std::to_string(test.id));
        GameSnapshot().Restore();
        errors.clear(), reports.text.clear();
        Rewards::Give(BaseItem(test.id, test.quantity, int(test.type)), true, "test");
        EXPECT_EQ(test.value(), test.after);
        EXPECT_EQ(reports.text, test.report);
        if (test.type == ItemType::Quest) {
            EXPECT_EQ(errors[0], "[Reward] type not implement: Quest");
        }
        Restart();
        PlayerProfile::Instance().RefreshData();
        EXPECT_EQ(test.value(), test.after) << "after a restart";
    }
}

TEST_F(RewardsTest, RunesGoIntoTheBag) {
    struct Listener : Engine::Tracked {
        std::vector<int> stars;
        void OnReceived(int star) { stars.push_back(star); }
    } listener;
    RuneEvents::Received.Add<&Listener::OnReceived>(&listener);
    Rewards::Give(RuneItem(RuneType(-1), 4, 5, 3), true, "test");
    Rewards::Give(RuneItem(RuneType(2), 1), true, "test");
    EXPECT_EQ(reports.text, "earn 4/Rune 3 earn 1/Rune 1 ");
    Restart();
    const auto& bag = Profile<HeroEquipment>().Runes().FreeRunes();
    ASSERT_EQ(bag.size(), 4u);
    for (const auto& rune : bag) {
        EXPECT_GE(rune->id, 0);
        EXPECT_EQ(rune->quantity, 1);
    }
    EXPECT_EQ(listener.stars, (std::vector{4, 4, 4, 1})) << "each of them counts";
    Rewards::Give(BaseItem(2, 1, int(ItemType::Rune)), true, "test");
    EXPECT_EQ(errors.size(), 1u) << "its star is unknown";
    EXPECT_EQ(bag.size(), 4u);
}

// ---- Lists

TEST_F(RewardsTest, EqualItemsAreMerged) {
    const Gifts gifts{MakeItem(ItemType::Gem, 0, 50),
                      MakeItem(ItemType::Crystal, 0, 10),
                      MakeItem(ItemType::Gem, 0, 30),
                      std::make_shared<RuneItem>(RuneType(2), 3, 0),
                      std::make_shared<RuneItem>(RuneType(2), 3, 5),
                      std::make_shared<RuneItem>(RuneType(2), 3, 5)};
    EXPECT_EQ(DescribeGifts(Rewards::MergeEqual(gifts)), "Gem*80 Crystal*10 Rune:2*1 Rune:2*2 ");
    EXPECT_EQ(gifts[0]->quantity, 50);
}

TEST_F(RewardsTest, OwnedItemsAreLeftOut) {
    Profile<Progress>().heroes[3].SetUnlocked(true);
    Profile<PurpleTowers>().Add(TowerType::Barrack);
    Profile<HeroEquipment>().AddSkin(int(HeroType::Wren), 1);
    const Gifts gifts{
        MakeItem(ItemType::Hero, 3),      MakeItem(ItemType::Hero, 4),      MakeItem(ItemType::UnlockTowerPurple, 1),
        MakeItem(ItemType::RivavSkin, 1), MakeItem(ItemType::RivavSkin, 2), MakeItem(ItemType::Gem)};
    EXPECT_EQ(DescribeGifts(Rewards::WithoutOwned(gifts)), "Hero:4*1 RivavSkin:2*1 Gem*1 ");
    EXPECT_EQ(DescribeGifts(Rewards::WithoutOwned({MakeItem(ItemType::AllHeroNotUnlocked)})).substr(0, 16),
              "Hero:4*1 Hero:5*");
    EXPECT_FALSE(CanAcquireAll(gifts));
    EXPECT_FALSE(CanAcquireAll(Gifts()));
    EXPECT_TRUE(CanAcquireAll({gifts[1], gifts[5]}));
}

// ---- Saved data of the shop

TEST_F(RewardsTest, ADayBeginsOnceAndBringsItsFreeBundle) {
    GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
    const auto free = dailyBundles[0];
    const auto day = [&](int later) {  // as if the last change of days had been then
        json daily = json::parse(settings.GetString("daily_data"));
        daily["4"] = daily["4"].get<int64_t>() + later * 86400, daily.erase("05");
        settings.SetString("daily_data", daily.dump());
        PlayerProfile::Unload();
        PlayerProfile::Instance().LoadData();
        PlayerProfile::Instance().RefreshData();
    };
    Profile<DailyState>().RefreshData(), Profile<DailyState>().SaveNow();
    EXPECT_TRUE(Profile<DailyBundles>().HasFreeBundle());
    Profile<DailyBundles>().CountPurchase(*free);
    saver->SaveMarked();
    day(0);
    EXPECT_FALSE(Profile<DailyBundles>().HasFreeBundle());
    EXPECT_FALSE(Profile<DailyState>().CanReceiveInvest());
    day(1);
    EXPECT_FALSE(Profile<DailyBundles>().HasFreeBundle()) << "the device's clock was set back";
    day(-2);
    EXPECT_TRUE(Profile<DailyBundles>().HasFreeBundle());
    EXPECT_TRUE(Profile<DailyState>().CanReceiveInvest());
    EXPECT_EQ(Profile<Payments>().DaysSinceLast(), 1);
    GameClock::Reset();
}

TEST_F(RewardsTest, RunesOfAChestAreHandedOverAfterACrash) {
    settings.SetString("shop_data",
                       R"({"012": [{"i": 1, "0": 2, "q": 1, "t": 12}, {"i": 3, "0": 4, "q": 1, "t": 12}]})");
    for (int start = 0; start < 2; ++start) {
        Restart();
        PlayerProfile::Instance().RefreshData();
        EXPECT_EQ(Profile<HeroEquipment>().Runes().FreeRunes().size(), 2u) << "start " << start;
    }
}

TEST_F(RewardsTest, AGiftedResetEndsTheCooldownOfTheFreeChest) {
    FreeChest& chest = Profile<FreeChest>();
    GameClock& time = GameClock::Instance();
    chest.StartCooldown();
    EXPECT_GT(chest.SecondsLeft(), 0);
    Rewards::Give(BaseItem(0, 1, int(ItemType::RuneResetTimeFree)), true, "test");
    time.SetServerTime(time.Now() + std::chrono::seconds(1), true);
    EXPECT_EQ(chest.SecondsLeft(), 0);
    GameClock::Reset();
}

// The format that players have on their devices.
TEST_F(RewardsTest, TheShopsSaveFormatIsUnchanged) {
    const json stored = json::parse(R"({
        "0": {"gems_1": 2, "pack_6": 1}, "07": 3, "018": 4, "lstFirstPurchaseCrystalShop": ["crystals_1"],
        "03": 1, "04": 0, "05": 2, "06": 0,
        "3": 1798107010, "020": {"1798106010": 1798107010},
        "012": [{"0": 1, "1": 0, "4": 0.0, "5": 0, "6": 0, "i": 5, "q": 1, "t": 12}],
        "4": 17, "013": true, "014": 1798100001, "08": 1798100002, "02": 1798100003,
        "01": 1798100004, "00": [4, 7], "1": 1, "2": 1798100005, "5": 3,
        "09": [{"i": 4, "q": 1, "t": 7}],
        "010": [{"0": 4, "1": 0, "4": 0.0, "5": 0, "6": 0, "i": 2, "q": 1, "t": 12}],
        "011": {"0": 3, "1": 0, "4": 0.0, "5": 0, "6": 0, "i": 1, "q": 1, "t": 12},
        "015": {"0": 12, "1": 5, "3": true, "4": false},
        "016": {"01": {"00": {"0": 1}}},
        "017": {"01": {"00": {"1": 1}}, "02": 1798200000, "03": {"1798106010": 1798200000}},
        "019": {"01": true, "02": 1798100006, "03": true, "04": true, "05": {"00": {"2": 1}}, "isOpenScene": false}
    })");
    settings.SetString("shop_data", stored.dump());
    Restart();
    EXPECT_TRUE(Profile<Payments>().Has("pack_6"));
    EXPECT_FALSE(Profile<FirstCrystalBonus>().IsAvailable("crystals_1"));
    EXPECT_EQ(Invest::DaysLeft(), 17);
    Profile<ShopData>().SaveNow();
    EXPECT_EQ(StoredSection("shop_data"), stored);
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(RewardsTest, BeginnersHaveAnHourForTheirPack) {
    GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
    for (const bool isBeginner : {true, false}) {
        PlayerProfile::Unload();
        StarterPack& pack = Profile<StarterPack>();
        if (!isBeginner) Profile<Progress>().maps[2].stars = 1;
        pack.DetermineEligibility();
        EXPECT_FALSE(pack.CanOpen());
        Profile<Progress>().maps[2].stars = 1;
        pack.DetermineEligibility();
        pack.StartTimer();
        EXPECT_EQ(pack.CanOpen(), isBeginner);
        if (isBeginner) {
            EXPECT_NEAR(double(pack.SecondsLeft()), 3600, 2);
        }
    }
    GameClock::Reset();
}

TEST_F(RewardsTest, ClearDataErasesEverything) {
    Profile<Progress>().heroes[3].SetUnlocked(true), Profile<Progress>().SaveSoon();
    Rewards::Give(BaseItem(0, 500, int(ItemType::Gem)), true, "test");
    saver->SaveMarked();
    Profile<Money>().SaveSoon();  // a write is still pending
    settings.SetInt("something else", 1);
    Rewards::Give(BaseItem(0, 1, int(ItemType::ClearData)), true, "test");
    for (int start = 0; start < 2; ++start) {
        EXPECT_EQ(Profile<Money>().Gems(), 40);
        EXPECT_FALSE(Profile<Progress>().IsHeroUnlocked(3));
        EXPECT_FALSE(settings.Has("something else"));
        Restart();
    }
}

// ---- On the screen

using RewardPopups = PlayedScreens;

TEST_F(RewardPopups, OffersOpenByTheServersClock) {
    PaymentService::current = std::make_unique<InstantStore>();
    const auto rows = Tables::shopPacks.All();
    const auto list = [&](bool (*isIn)(const SaleBundleItemData&)) {
        std::string text;
        for (const auto& row : rows)
            if (isIn(*row)) text += std::to_string(row->id) + " ";
        return text;
    };
    const auto open = [&] { return list(ShopPackRule::IsOpen); };
    EXPECT_EQ(open(), "1 6 7 8 9 10 11 12 14 16 ");
    for (int map = 0; map < 5; ++map) Profile<Progress>().maps[size_t(map)].stars = 1;
    HubHooks::RefreshAll();
    EXPECT_EQ(open(), "1 5 6 7 8 9 10 11 12 14 16 ") << "without the server's time";
    GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
    HubHooks::RefreshAll();
    EXPECT_EQ(open(), "0 1 5 6 7 8 9 10 11 12 14 15 16 ");
    EXPECT_EQ(list(ShopPackRule::IsOnShelf), "0 6 7 8 9 10 11 14 16 ") << "the others have screens of their own";
    Profile<PurpleTowers>().Add(TowerType::Golem);
    Profile<Progress>().heroes[3].SetUnlocked(true), Profile<Progress>().heroes[8].SetUnlocked(true);
    EXPECT_EQ(open().find(" 15 "), std::string::npos);
    EXPECT_EQ(open().substr(0, 6), "1 4 6 ") << "of the champions, only the missing one";
    Purchases::Buy(rows[4], [](bool isBought, const Gifts&) { EXPECT_TRUE(isBought); });
    EXPECT_EQ(open().substr(0, 6), "1 6 7 ") << "only one champion for each player";
    PaymentService::current.reset();
    GameClock::Reset();
}

TEST_F(RewardPopups, ThePriceIsPaidOnlyTogetherWithTheGoods) {
    Money& money = Profile<Money>();
    const BaseItem price(0, 30, int(ItemType::Gem));
    money.SetGems(70);
    EXPECT_TRUE(Rewards::Buy(price, {MakeItem(ItemType::Hero, 3)}, "test"));
    EXPECT_FALSE(Rewards::Buy(price, {MakeItem(ItemType::Hero, 3)}, "test")) << "the second tap of a double tap";
    EXPECT_EQ(money.Gems(), 40);
    EXPECT_TRUE(Rewards::Buy(price, {MakeItem(ItemType::Power, 1)}, "test"));
    EXPECT_FALSE(Rewards::Buy(price, {MakeItem(ItemType::Power, 1)}, "test")) << "10 gems are too few";
    EXPECT_EQ(money.Gems(), 10);
    EXPECT_EQ(Profile<Progress>().GetPowerItem(1)->quantity, 3);
    EXPECT_FALSE(Rewards::Buy({0, 0, int(ItemType::StarHell)}, {MakeItem(ItemType::Power, 1)}, "test"))
        << "stars cannot be spent here";
    for (const auto& item : {MakeItem(ItemType::Quest), MakeItem(ItemType::Rune, 2),
                             MakeItem(ItemType::SpecialItem, int(SpecialItemType::SelectedRune5Star))})
        EXPECT_FALSE(Rewards::Buy({0, 1, int(ItemType::Gem)}, {MakeItem(ItemType::Power, 1), item}, "test"));
    EXPECT_EQ(money.Gems(), 10) << "nothing is taken for what cannot be given";
}

TEST_F(RewardPopups, GiftsAreShownTogether) {
    bool isClosed = false;
    const Gifts gifts{MakeItem(ItemType::Gem, 0, 50), MakeItem(ItemType::Crystal, 0, 10),
                      MakeItem(ItemType::Gem, 0, 30)};
    Popups::ShowGifts(gifts, [&] { isClosed = true; });
    EXPECT_EQ(Play("wait RewardGiftPopupScene\nrun 1\nexpect Content/Quantity 80\ngone RewardGiftPopupScene/Double\n"
                   "tap RewardGiftPopupScene/Continue\ngone RewardGiftPopupScene\nrun 0.2\n"),
              "");
    EXPECT_TRUE(isClosed);

    // the same gifts, doubled by a video
    AdService::current = std::make_unique<InstantVideos>();
    const float before = Profile<Money>().Gems();
    ScreenStack::Instance().PopUp(ReceivedGifts{.gifts = gifts, .video = AdsPlacementType::QUEST});
    EXPECT_EQ(Play("wait RewardGiftPopupScene\nrun 1\ntap RewardGiftPopupScene/Double\nrun 1\n"
                   "wait RewardGiftPopupScene\nrun 1\nexpect Content/Quantity 160\n"),
              "");
    EXPECT_EQ(Profile<Money>().Gems(), before + 80) << "the first half was given before";
    AdService::current.reset();
}

TEST_F(RewardPopups, EachGiftAppearsOnce) {
    Popups::ShowGifts({MakeItem(ItemType::Gem, 0, 50), MakeItem(ItemType::Crystal, 0, 10)});
    ASSERT_EQ(Play("wait RewardGiftPopupScene\n"), "");
    const auto gifts = program.world.Root().Find("RewardGiftPopupScene")->Find("Content")->Children();
    ASSERT_EQ(gifts.size(), 2u);
    for (float before = 0, time = 0; time < 0.36f; time += 0.02f) {  // then the icon overshoots and shrinks a little
        const float size = gifts[1]->LocalScale().x;
        EXPECT_GE(size, before) << "it was there already, after " << time;
        before = size;
        program.RunFrame(0.02f);
    }
    EXPECT_GT(gifts[1]->LocalScale().x, 0.5f);
}

TEST_F(RewardPopups, ATapBesideClosesDetailsButNoMessagesOrGifts) {
    RewardTexts::ShowDetails(*MakeItem(ItemType::Gem));
    EXPECT_EQ(Play("wait RewardDetailsScene\nrun 0.5\ntap 640 360\nrun 0.5\n"
                   "wait RewardDetailsScene 0\ntap 5 5\ngone RewardDetailsScene\n"),
              "");
    Popups::ShowMessage("Read this");
    EXPECT_EQ(
        Play("wait NotifyRequireLargePopupScene\nrun 0.5\ntap 5 5\nrun 0.5\nwait NotifyRequireLargePopupScene 0\nback\n"
             "gone NotifyRequireLargePopupScene\n"),
        "");
    Popups::ShowGifts({MakeItem(ItemType::Gem)});
    EXPECT_EQ(Play("wait RewardGiftPopupScene\nrun 0.5\ntap 5 5\nrun 0.5\nwait RewardGiftPopupScene 0\n"), "");
}

TEST_F(RewardPopups, QuestionsAreAnsweredOnce) {
    std::string answers;
    const auto record = [&](bool isYes) { answers += isYes ? "yes " : "no "; };
    const BaseItem hero(3, 1, int(ItemType::Hero));
    ScreenStack::Instance().PopUp(PurchaseQuestion{"Him?", {hero.Clone()}, record, record});
    EXPECT_EQ(
        Play("wait RequireBuyItemScene\nrun 0.5\ntap NotToday\ntap RequireBuyItemScene/Ok\ngone RequireBuyItemScene\n"),
        "");
    ScreenStack::Instance().PopUp(PurchaseQuestion{"Him?", {hero.Clone()}, record, record});
    EXPECT_EQ(Play("wait RequireBuyItemScene\nrun 0.5\nback\ngone RequireBuyItemScene\n"), "");
    EXPECT_EQ(answers, "yes yes no no ");

    static int answer = -1;  // static, since the last popup answers when the world is destroyed
    const auto choose = [&](const std::string& tap) {
        ScreenStack::Instance().PopUp(TwoItemChoice{BaseItem(0, 0, 0), BaseItem(0, 5, 9), "Which?",
                                                    [&](TwoItemChoice::Answer type) { answer = type; }});
        return Play("wait RequireChoicePopupScene\nrun 0.5\n" + tap + "\ngone RequireChoicePopupScene 1\n");
    };
    EXPECT_EQ(choose("tap TakeRight"), "");
    EXPECT_EQ(answer, TwoItemChoice::RIGHT);
    EXPECT_EQ(choose("back"), "");
    EXPECT_EQ(answer, TwoItemChoice::NEITHER);
    EXPECT_NE(choose("tap TakeLeft"), "") << "there is nothing to take";
}

TEST_F(RewardPopups, LinesNameTheirItems) {
    Node& canvas = Node::Make("Canvas");
    ItemViewUI& cell = *Instantiate(*program.world.templates.Get("Goods/NamedGift"), &canvas).Get<ItemViewUI>();
    const auto special = [](SpecialItemType type, int count) {
        return MakeItem(ItemType::SpecialItem, int(type), count);
    };
    const std::pair<std::shared_ptr<BaseItem>, const char*> cases[]{
        {MakeItem(ItemType::Gem, 0, 60), "Gems: 60"},
        {MakeItem(ItemType::RuneKeyOpen, 0, 1), "Rune keys: 1"},
        {special(SpecialItemType::SelectedRune5Star, 1), "Your choice of rune, rank 5: 1"},
        {special(SpecialItemType::PowerUpPack, 2), "Power items: 10"},
        {MakeItem(ItemType::Hero, 5), "Ottoline: 1"},
    };
    for (const auto& [item, words] : cases) {
        cell.SetData(item);
        const auto& line = *cell.GetNode().GetInChildren<GiftLineView>();
        EXPECT_EQ(line.lbName->ShownText() + ": " + line.quantityLb->ShownText(), words);
    }
}

TEST_F(RewardPopups, EveryKindHasItsView) {
    Node& canvas = Node::Make("Canvas");
    ItemViewUI& cell = *Instantiate(*program.world.templates.Get("UI/ItemCell"), &canvas).Get<ItemViewUI>();
    const auto shown = [&] {
        Text* text = cell.GetNode().GetInChildren<Text>();
        return text ? text->ShownText() : "";
    };
    const struct {
        std::shared_ptr<BaseItem> item;
        ItemViewType view;
        std::string words;
    } cases[] = {
        {MakeItem(ItemType::Gem, 0, 50), ItemViewType::BASIC_EVENT_ICON, "50"},
        {MakeItem(ItemType::Hero, 5), ItemViewType::HERO, "Ottoline"},
        {std::make_shared<RuneItem>(RuneType(1), 4, 0, 2), ItemViewType::RUNE, "2"},
        {MakeItem(ItemType::RivavSkin, 1), ItemViewType::SKIN_ICON, "1"},
        {MakeItem(ItemType::POOL_PARTY_LEVEL, 0, 5), ItemViewType::BattlePassLevel, "+5"},
        {MakeItem(ItemType::Quest), ItemViewType::BASIC_EVENT_ICON, "1"},
        {MakeItem(ItemType::SUPER_FORTUNE), ItemViewType::BASIC_EVENT_ICON, ""},
        {nullptr, ItemViewType::NONE, ""},
    };
    for (const auto& test : cases) {
        cell.SetData(test.item);
        EXPECT_EQ(cell.GetItemViewType(), test.view);
        EXPECT_EQ(shown(), test.words);
        EXPECT_EQ(cell.GetNode().Children().size(), test.item ? 1u : 0u);
    }
    cell.ShowAs(Gifts{MakeItem(ItemType::Power, 1), MakeItem(ItemType::Power, 2, 7)}, ItemViewType::BASIC_EVENT_ICON);
    EXPECT_EQ(shown(), "8") << "a pack";
    cell.ShowAs(RemainingTime{3661}, ItemViewType::TIME_REMAIN);
    EXPECT_EQ(shown(), "01:01:01");

    int taps = 0;
    cell.SetData(MakeItem(ItemType::Gem), [&](const ItemViewData&) { ++taps; });
    cell.OnClickBtn();
    cell.SetData(MakeItem(ItemType::Gem));
    cell.OnClickBtn();
    EXPECT_EQ(taps, 1);

    RewardItemUI& words =
        *Instantiate(*program.world.templates.Get("UI/RewardCell/Words"), &canvas).Get<RewardItemUI>();
    words.SetData(BaseItem(4, 3, int(ItemType::UnlockMap)));
    EXPECT_EQ(words.description->ShownText(), "New road: map 5");
    words.SetData(BaseItem(0, -20, int(ItemType::Gem)));
    EXPECT_FALSE(words.description->IsActive());
    EXPECT_EQ(words.lbQuantity->ShownText(), "20");
}

// A chooser that takes the first s_choiceCount items.
namespace {
int s_choiceCount = 0, s_questionCount = 0;
struct TestChooser : ScreenWithData<ItemChoice> {
    void OnOpenWith(const ItemChoice& request) override {
        ++s_questionCount;
        if (s_choiceCount == 0) return;  // the player leaves
        request.onChosen({request.items.begin(), request.items.begin() + s_choiceCount});
    }
    void OnShow() override { Close(); }
};
REGISTER_COMPONENT(TestChooser)
}  // namespace

TEST_F(RewardPopups, ChoicesAreMadeOneAfterTheOtherAndAnsweredOnce) {
    Node& popup = *program.world.templates.Get("SelectedRuneScene");
    popup.Get<Screen>()->Destroy();
    popup.Add<TestChooser>();
    const Gifts plain{MakeItem(ItemType::Gem, 0, 100),
                      MakeItem(ItemType::SpecialItem, int(SpecialItemType::PowerUpRandom), 1)};
    const auto two = MakeItem(ItemType::SpecialItem, int(SpecialItemType::SelectedRune5Star), 2);
    const struct {
        Gifts gifts;
        int taken, questions;
        std::string answer;
    } cases[] = {
        {plain, 2, 0, "complete 2: Gem Power "},
        {{two, plain[0]}, 2, 1, "complete 3: Gem Rune Rune "},
        {{two, plain[0]}, 1, 1, "some 2: Gem Rune "},
        {{two, plain[0], two}, 2, 2, "complete 5: Gem Rune Rune Rune Rune "},
        {{two, plain[0]}, 0, 1, ""},
    };
    for (const auto& test : cases) {
        s_choiceCount = test.taken, s_questionCount = 0;
        static std::string answer;  // static, since the last chooser may answer when the world is destroyed
        answer.clear();
        const auto held = std::make_shared<int>();
        Rewards::DrawOrPick(test.gifts, [&, held](bool isComplete, const Gifts& gifts) {
            answer += (isComplete ? "complete " : "some ") + std::to_string(gifts.size()) + ": ";
            for (const auto& gift : gifts) answer += NameOf(gift->ItemType()) + " ";
        });
        for (int i = 0; i < 60; ++i) program.RunFrame(0.05f);
        EXPECT_EQ(answer, test.answer);
        EXPECT_EQ(s_questionCount, test.questions);
        EXPECT_EQ(held.use_count(), 1) << "the callback is released";
    }
}
