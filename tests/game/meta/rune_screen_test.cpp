#include "../played_screens.h"
#include "../touch_simulator.h"
#include "base/build_settings.h"
#include "base/random.h"
#include "design/goods/shop_item_data.h"
#include "features/heroes/hero_shop.h"
#include "features/runes/rune_merge.h"
#include "features/runes/rune_scene.h"
#include "player/heroes/hero_equipment.h"
#include "player/money.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "screens/screen_stack.h"
#include "ui/text.h"

class RuneScreen : public PlayedScreens {
protected:
    RuneScreen() { runes.capacity = 100; }
    void Add(RuneType type, int star, int count = 1) {
        for (int i = 0; i < count; ++i) runes.AddRune(RuneItem(type, star));
    }
    void Open() { ScreenStack::Instance().OpenMain(RuneSceneParams{0}); }
    RuneBag& runes = Profile<HeroEquipment>().Runes();
    Money& money = Profile<Money>();
};

TEST_F(RuneScreen, RunesCanBeEquippedAndUnequipped) {
    Add(RuneType(0), 1);
    Open();
    ASSERT_EQ(Play("wait RuneScene\nrun 0.5\ngone RuneScene/Equip 0\n"), "") << "no rune is selected yet";
    ASSERT_EQ(Play("tap Bag_0\nrun 0.2\ntap RuneScene/Equip\nrun 0.2\nwait Slot_0/Icon\n"), "");
    ASSERT_TRUE(runes.GetHeroRune(0, 0));
    EXPECT_TRUE(runes.FreeRunes().empty());
    Restart();
    EXPECT_TRUE(Profile<HeroEquipment>().Runes().GetHeroRune(0, 0));
    ScreenStack::Instance().ReopenMain();
    EXPECT_EQ(Play("wait RuneScene\nrun 0.5\ntap Slot_0\nrun 0.2\ntap RuneScene/TakeOff\nrun 0.2\nwait Bag_0\n"), "");
    EXPECT_FALSE(Profile<HeroEquipment>().Runes().GetHeroRune(0, 0));
}

TEST_F(RuneScreen, FurtherQuickTapsDoNotEquipTheNextRune) {
    Add(RuneType(0), 1, 3);
    Open();
    ASSERT_EQ(Play("wait Bag_0\nrun 1\n"), "");
    const Vec2 cell = CentreOf(*ScreenStack::Instance().Front()->GetNode().Find("Bag_0")->Get<Rect>());
    TouchSimulator touches([this](float seconds) { program.RunFrame(seconds); });
    touches.PerformGesture(cell, TouchSimulator::kRapidGestures[1]);
    EXPECT_EQ(runes.UnequippedRunes().size(), 2u);
    ASSERT_EQ(Play("run 0.35\n"), "");
    touches.PerformGesture(cell, TouchSimulator::kRapidGestures[0]);
    EXPECT_EQ(runes.UnequippedRunes().size(), 1u) << "after a pause the tap counts for the next rune";
}

// The removed rune is in the bag again, but it is not selected there, so it must not replace the next one.
TEST_F(RuneScreen, RunesCanBeUnequippedOneAfterTheOther) {
    Add(RuneType(0), 1, 4);
    const Runes all = runes.FreeRunes();
    for (int slot = 0; slot < 4; ++slot) runes.EquipRune(all[size_t(slot)], 0, slot);
    Open();
    ASSERT_EQ(Play("wait RuneScene\nrun 0.5\n"), "");
    for (const std::string slot : {"0", "1"})
        EXPECT_EQ(Play("tap Slot_" + slot + "\nrun 0.6\ntap RuneScene/TakeOff\nrun 1\n"), "");
    for (const std::string slot : {"2", "3"})
        EXPECT_EQ(Play("tap Slot_" + slot + "\nrun 0.1\ntap Slot_" + slot + "\nrun 1\n"), "");
    EXPECT_TRUE(runes.GetHeroRunes(0).empty());
}

TEST_F(RuneScreen, AnEmptySlotShowsNoRuneAndGetsTheNextOne) {
    Add(RuneType(0), 1, 2);
    runes.EquipRune(runes.FreeRunes()[0], 0, 0);
    Open();
    EXPECT_EQ(Play("wait RuneScene\nrun 0.5\ntap Slot_0\nrun 0.2\nwait RuneScene/TakeOff\n"
                   "tap Slot_3\nrun 0.2\ngone RuneScene/TakeOff 0\ntap Bag_0\nrun 0.2\ntap RuneScene/Equip\nrun 0.2\n"),
              "");
    EXPECT_TRUE(runes.GetHeroRune(0, 3));
}

TEST_F(RuneScreen, ScrollsToTheStartAfterSorting) {
    Add(RuneType(0), 1, 60);
    Open();
    EXPECT_EQ(Play("wait RuneScene\nrun 0.5\ndrag Bag_8 0 -400\nrun 1\ntap RuneScene/Sort\nrun 0.5\ntap Bag_0\n"), "");
}

TEST_F(RuneScreen, ShowsNoBadgesForSkillPoints) {
    Profile<Progress>().GetHeroItem(0)->SetLevel(5);
    ScreenStack::Instance().OpenMain("HeroScene");
    ASSERT_EQ(Play("wait HeroScene\nrun 0.5\nwait Hero_0/News 0\n"), "");
    Open();
    EXPECT_EQ(Play("wait RuneScene\nrun 0.5\ngone RuneScene/Hero_0/News 0\n"), "");
}

TEST_F(RuneScreen, RunesOfOtherLoadoutsCanBeUnequippedHere) {
    Add(RuneType(0), 0, 3);
    runes.EquipRune(runes.FreeRunes()[0], 0, 0);
    runes.ActivateLoadout(1);
    Open();
    ASSERT_EQ(Play("wait RuneScene\nrun 0.5\ntap Bag_0\nrun 0.2\ngone RuneScene/Sell\ntap RuneScene/TakeOffElsewhere\n"
                   "run 0.2\nwait RuneScene/Sell\ngone RuneScene/TakeOffElsewhere\n"),
              "");
    EXPECT_EQ(runes.UnequippedRunes().size(), 3u);
}

TEST_F(RuneScreen, DevelopersCanAddAnyRune) {
    Open();
    ASSERT_EQ(Play("wait RuneScene\nrun 0.5\ngone RuneScene/Cheats 0\n"), "") << "players must not see the tools";
    BuildSettings::Instance().isTest = true;
    ScreenStack::Instance().ReopenMain();
    EXPECT_EQ(Play("wait RuneScene/Cheats\nrun 0.5\ntap Cheats/Type\ntype 3\ntap Cheats/Star\ntype 99\n"
                   "tap Cheats/Level\ntype 7\ntap Cheats/Add\nrun 0.2\nwait Bag_0/Icon\n"),
              "");
    ASSERT_EQ(runes.CountRunes(), 1);
    const RuneItem& rune = *runes.FreeRunes()[0];
    EXPECT_EQ(rune.RuneType(), RuneType(3));
    EXPECT_EQ(rune.star, BuildSettings::Instance().limitMaxStarRune);
    EXPECT_EQ(rune.level, 7);
}

TEST_F(RuneScreen, TheBackKeyClosesAnOpenPanelFirst) {
    Add(RuneType(0), 1);
    ScreenStack::Instance().OpenMain("VipScene");
    ScreenStack::Instance().AddScreen(RuneSceneParams{0});
    EXPECT_EQ(Play("wait RuneScene\nrun 0.5\ntap Bag_0\nrun 0.2\ntap RuneScene/Enhance\nwait EnhanceBench\nback\n"
                   "gone EnhanceBench 1\nrun 0.5\nwait RuneScene 0\nback\ngone RuneScene 1\n"),
              "");
}

TEST_F(RuneScreen, ShowsWhetherASetBonusIsActive) {
    Add(RuneType(0), 1, 2);
    Open();
    const auto words = [] {
        return ScreenStack::Instance().Front()->GetNode().Find("RuneSet")->Get<Text>()->ShownText();
    };
    const std::string wear = "tap Bag_0\nrun 0.2\ntap RuneScene/Equip\nrun 0.6\ntap Slot_0\nrun 0.6\n";
    ASSERT_EQ(Play("wait RuneScene\nrun 0.5\n" + wear), "");
    EXPECT_NE(words().find("(asleep)"), std::string::npos);
    ASSERT_EQ(Play(wear), "");
    EXPECT_NE(words().find("(awake)"), std::string::npos);
}

TEST_F(RuneScreen, AnEmptyBagLeadsToTheChests) {
    Open();
    EXPECT_EQ(Play("wait RuneScene\nrun 0.5\ntap RuneScene/ToChests\nwait ShopScene/OpenOne 5\n"), "");
    Add(RuneType(0), 1);
    ScreenStack::Instance().Close();
    EXPECT_EQ(Play("run 1\nwait Bag_0/New\ngone RuneScene/ToChests\n"), "")
        << "the rune that was drawn there is in the bag";
}

TEST_F(RuneScreen, ThreeEqualRunesMergeIntoABetterOne) {
    Add(RuneType(3), 0, 4);
    Add(RuneType(2), 0, 2);
    money.SetCrystals(1000);
    Open();
    ASSERT_EQ(Play("wait RuneScene\nrun 0.5\ntap Bag_2\nrun 0.2\ntap RuneScene/Compose\nrun 0.2\ntap MergeBench/Do\n"
                   "run 2.5\n"),
              "");
    EXPECT_EQ(runes.CountRunes(), 4);
    EXPECT_EQ(runes.FreeRunes()[0]->star + runes.FreeRunes()[1]->star + runes.FreeRunes()[2]->star +
                  runes.FreeRunes()[3]->star,
              1);
    const RuneMerge* bench = ScreenStack::Instance().Front()->GetNode().Find("MergeBench")->Get<RuneMerge>();
    EXPECT_GT(bench->runeIcons[0]->LocalPosition().y, 100) << "the next ones lie in their places again";
    const auto isGrey = [](const Ref<Node>& rune) { return rune->Find("Icon")->Get<Image>()->grey; };
    EXPECT_TRUE(!isGrey(bench->runeIcons[0]) && isGrey(bench->runeIcons[1])) << "missing runes are grey";
    const float after = money.Crystals();
    EXPECT_EQ(Play("tap MergeBench/Do\nrun 0.5\n"), "") << "there are no three of the new one";
    EXPECT_EQ(runes.CountRunes(), 4);
    EXPECT_EQ(money.Crystals(), after);
}

TEST_F(RuneScreen, CanMergeAfterFetchingTheThirdRuneFromTheShop) {
    Add(RuneType(3), 0, 2);
    money.SetCrystals(1000);
    Open();
    ASSERT_EQ(Play("wait RuneScene\nrun 0.5\ntap Bag_0\nrun 0.2\ntap RuneScene/Compose\nrun 0.2\n"
                   "tap RuneScene/More\nwait RequirePopupScene\nrun 0.5\ntap RequirePopupScene/Ok\n"
                   "wait ShopScene/OpenOne 5\n"),
              "");
    Add(RuneType(3), 0);
    EXPECT_EQ(Play("back\ngone ShopScene 5\nrun 0.5\ntap MergeBench/Do\nrun 0.5\n"), "");
    EXPECT_EQ(runes.CountRunes(), 1);
}

TEST_F(RuneScreen, MergesTheWeakestAndAsksBeforeUsingEnhancedOnes) {
    Add(RuneType(3), 0, 6);
    runes.FreeRunes()[1]->level = 4;
    money.SetCrystals(1000);
    Open();
    const std::string merge = "run 0.2\ntap MergeBench/Do\n", ask = merge + "wait RequirePopupScene\nrun 0.5\n";
    ASSERT_EQ(Play("wait RuneScene\nrun 0.5\ntap Bag_5\nrun 0.2\ntap RuneScene/Compose\n" + merge + "run 2.5\n"), "");
    EXPECT_EQ(runes.CountRunes(), 4);
    ASSERT_EQ(Play("tap Bag_3\n" + ask + "tap RequirePopupScene/Exit\ngone RequirePopupScene\n"), "");
    EXPECT_EQ(runes.CountRunes(), 4);
    ASSERT_EQ(Play(ask + "tap RequirePopupScene/Ok\ngone RequirePopupScene\n"), "");
    EXPECT_EQ(runes.CountRunes(), 2);
}

TEST_F(RuneScreen, NewlyBoughtDustCanBeUsed) {
    Add(RuneType(1), 2);
    runes.FreeRunes()[0]->level = 9;  // without dust the next level is not certain
    Open();
    ASSERT_EQ(Play("wait RuneScene\nrun 0.5\ntap Bag_0\nrun 0.2\ntap RuneScene/Enhance\nrun 0.3\n"), "");
    EXPECT_NE(Play("tap SilverDust/More\n"), "");
    ScreenStack::Instance().AddScreen("ShopScene");
    ASSERT_EQ(Play("wait ShopScene\nrun 0.5\n"), "");
    Rewards::Give(BaseItem(0, 5, int(ItemType::SILVER_DUST)), true, "test");
    EXPECT_EQ(
        Play("run 0.2\nback\ngone ShopScene 5\nrun 0.2\ntap SilverDust/More\nrun 0.1\nexpect SilverDust/Used 1/5\n"),
        "");
    money.SetCrystals(5000), money.SetGems(5000);
    EXPECT_EQ(Play("tap EnhanceBench/Do\nrun 0.1\nexpect SilverDust/Used 0/4\n"), "") << "each try needs a new choice";
}

TEST_F(RuneScreen, EachTryToEnhanceCostsAndCounts) {
    Add(RuneType(1), 2);
    money.SetCrystals(5000), money.SetGems(5000);
    Random::Seed(5);
    Open();
    ASSERT_EQ(
        Play("wait RuneScene\nrun 0.5\ntap Bag_0\nrun 0.2\ntap RuneScene/Enhance\nrun 0.2\ntap EnhanceBench/Auto\n"
             "run 20\n"),
        "");
    const auto rune = runes.FreeRunes()[0];
    EXPECT_EQ(rune->level, 3);
    EXPECT_EQ(money.Gems(), 5000) << "it began with a price in crystals, and stops before one in gems";
    ASSERT_EQ(Play("tap EnhanceBench/Auto\nrun 20\ntap EnhanceBench/Auto\nrun 0.1\n"), "");
    EXPECT_GT(rune->level, 3);
    const float left = money.Gems() + money.Crystals();
    EXPECT_LT(left, 10000);
    EXPECT_EQ(Play("run 5\n"), "");
    EXPECT_EQ(money.Gems() + money.Crystals(), left) << "the second tap stops it";
}

TEST_F(RuneScreen, EachRapidTapOnEnhanceCounts) {
    constexpr TapGesture kDrummed{"drummed", TapGesture::TAPS, 0.15f, 3};
    Add(RuneType(1), 1);
    money.SetCrystals(5000), money.SetGems(5000);
    Open();
    ASSERT_EQ(Play("wait RuneScene\nrun 0.5\ntap Bag_0\nrun 0.2\ntap RuneScene/Enhance\nwait EnhanceBench\nrun 0.5\n"),
              "");
    const Node& bench = *ScreenStack::Instance().Front()->GetNode().Find("EnhanceBench");
    TouchSimulator touches([this](float seconds) { program.RunFrame(seconds); });
    touches.PerformGesture(CentreOf(*bench.Find("Do")->Get<Rect>()), kDrummed);
    EXPECT_EQ(runes.FreeRunes()[0]->level, 3) << "the first steps are certain";
}

TEST_F(RuneScreen, AutomaticEnhancementEndsWhenAnotherRuneIsSelected) {
    Add(RuneType(0), 4);
    Add(RuneType(1), 2);
    money.SetCrystals(5000), money.SetGems(5000);
    Open();
    ASSERT_EQ(
        Play("wait RuneScene\nrun 0.5\ntap Bag_0\nrun 0.2\ntap RuneScene/Enhance\nrun 0.2\ntap EnhanceBench/Auto\n"
             "run 3\ntap Bag_1\nrun 10\n"),
        "");
    EXPECT_GT(runes.FreeRunes()[0]->level, 0);
    EXPECT_EQ(runes.FreeRunes()[1]->level, 0);
}

TEST_F(RuneScreen, SellsManyAtOnceButAsksAboutValuableOnes) {
    Add(RuneType(0), 0, 10);
    Add(RuneType(4), 4);
    Open();
    const float before = money.Crystals();
    ASSERT_EQ(Play("wait RuneScene\nrun 0.5\ntap Bag_0\nrun 0.2\ntap RuneScene/Sell\nrun 0.2\ntap SellBench/Do\n"
                   "wait RequirePopupScene\nrun 0.5\ntap RequirePopupScene/Exit\ngone RequirePopupScene 5\n"),
              "");
    EXPECT_EQ(runes.CountRunes(), 11);
    ASSERT_EQ(Play("tap Bag_0\nrun 0.2\ntap Bag_1\ntap Bag_2\nrun 0.2\ntap SellBench/Do\nrun 0.2\n"), "");
    EXPECT_EQ(runes.CountRunes(), 9);
    EXPECT_GT(money.Crystals(), before);
}

TEST_F(RuneScreen, TheSaleClosesWithTheLastRune) {
    Add(RuneType(0), 0, 2);
    Open();
    ASSERT_EQ(Play("wait RuneScene\nrun 0.5\ntap Bag_0\nrun 0.2\ntap RuneScene/Sell\nrun 0.2\ntap SellBench/Do\n"
                   "run 0.2\nwait SellBench 0\n"),
              "");
    EXPECT_EQ(Play("tap Bag_0\nrun 0.2\ntap SellBench/Do\nrun 0.2\ngone SellBench 0\n"), "");
}

TEST_F(RuneScreen, SelectingTheWeakestLeavesTheBestOfASmallBag) {
    Add(RuneType(4), 4);
    Add(RuneType(4), 2, 2);
    for (int i = 0; i < 4; ++i) runes.AddRune(RuneItem(RuneType(0), 0, 0));
    Open();
    ASSERT_EQ(Play("wait RuneScene\nrun 0.5\ntap Bag_3\nrun 0.2\ntap RuneScene/Sell\nrun 0.2\ntap SellBench/Select\n"
                   "run 0.5\ntap SellBench/Select\nrun 0.2\ntap SellBench/Do\nrun 0.2\n"),
              "");
    ASSERT_EQ(runes.CountRunes(), 3);
    for (const auto& rune : runes.FreeRunes()) EXPECT_GE(rune->star, 2);
}

TEST_F(RuneScreen, AsksBeforeSellingANearlyFullyEnhancedRune) {
    const std::string sell =
        "wait RuneScene\nrun 0.5\ntap Bag_0\nrun 0.2\ntap RuneScene/Sell\nrun 0.2\ntap SellBench/Do\n";
    Open();
    for (const auto& [level, answer] : {std::pair(9, "gone"), {10, "wait"}}) {
        runes.AddRune(RuneItem(RuneType(0), 0, level));
        ScreenStack::Instance().ReopenMain(RuneSceneParams{0});
        EXPECT_EQ(Play(sell + "run 0.2\n" + answer + " RequirePopupScene 0\n"), "") << level;
    }
}

TEST_F(RuneScreen, TheNextLoadoutCanBeBought) {
    money.SetCrystals(100);
    Open();
    const std::string ask = "tap Set_2\nwait RequireBuyItemScene\nrun 0.5\n";
    ASSERT_EQ(Play("wait RuneScene\nrun 0.5\n" + ask + "tap RequireBuyItemScene/Exit\ngone RequireBuyItemScene 5\n"),
              "");
    EXPECT_FALSE(runes.IsLoadoutUnlocked(2));
    ASSERT_EQ(Play(ask + "tap RequireBuyItemScene/Ok\ngone RequireBuyItemScene 5\ntap Set_2\nrun 0.2\n"), "");
    EXPECT_EQ(runes.ActiveLoadout(), 2);
    EXPECT_EQ(money.Crystals(), 40);
}

TEST_F(RuneScreen, ChangingTheLoadoutForgetsTheSelectedSlot) {
    Add(RuneType(0), 1, 3);
    const Runes all = runes.FreeRunes();
    runes.ActivateLoadout(1);
    runes.EquipRune(all[1], 0, 0);
    runes.ActivateLoadout(0);
    runes.EquipRune(all[0], 0, 0);
    Open();
    ASSERT_EQ(Play("wait RuneScene\nrun 0.5\ntap Slot_0\nrun 0.6\ntap Set_1\nrun 0.6\ntap Bag_1\nrun 0.6\n"
                   "tap RuneScene/Equip\nrun 0.2\n"),
              "");
    EXPECT_EQ(runes.GetHeroRunes(0).size(), 2u);
}

TEST_F(RuneScreen, LookingAtAnEmptyLoadoutKeepsTheFilledOneActive) {
    Add(RuneType(0), 1);
    runes.EquipRune(runes.FreeRunes()[0], 0, 0);
    ScreenStack::Instance().OpenMain("VipScene");
    ScreenStack::Instance().AddScreen(RuneSceneParams{0});
    ASSERT_EQ(Play("wait RuneScene\nrun 0.5\ntap Set_1\nrun 0.2\n"), "");
    EXPECT_TRUE(runes.GetHeroRunes(0).empty());
    ASSERT_EQ(Play("back\ngone RuneScene 1\n"), "");
    EXPECT_EQ(runes.GetHeroRunes(0).size(), 1u);
    runes.ActivateLoadout(1);
    Restart();
    RuneBag& later = Profile<HeroEquipment>().Runes();
    EXPECT_EQ(later.GetHeroRunes(0).size(), 1u) << "also if the game ends there";
    later.ActivateLoadout(1);
    later.EquipRune(later.FreeRunes()[0], 0, 0);
    later.UnequipRune(0, 0);
    Restart();
    EXPECT_EQ(Profile<HeroEquipment>().Runes().GetHeroRunes(0).size(), 1u) << "also after a rune was tried there";
}

TEST_F(RuneScreen, OpensAtAnUnlockedHero) {
    ScreenStack::Instance().OpenMain("VipScene");
    ScreenStack::Instance().AddScreen(RuneSceneParams{3});
    ASSERT_EQ(Play("wait RuneScene/Slot_0/Lock\nrun 0.5\nback\ngone RuneScene 1\n"), "");
    ScreenStack::Instance().AddScreen("RuneScene");
    EXPECT_EQ(Play("wait RuneScene\nrun 0.5\ngone RuneScene/Slot_0/Lock 0\n"), "");
}

TEST_F(RuneScreen, SellsALockedHeroWhoIsToWearARune) {
    const auto offer = HeroShop::OfferOf(3);
    Profile<Progress>().GetMap(offer->mapUnlockId)->stars = 1;
    money.SetGems(float(offer->currencyPrice));
    Add(RuneType(0), 1);
    ScreenStack::Instance().OpenMain(RuneSceneParams{3});
    EXPECT_EQ(Play("wait Bag_0\nrun 0.5\ntap Bag_0\nrun 0.2\ntap RuneScene/Equip\nwait BuyHeroPopupScene\nrun 0.5\n"
                   "tap BuyHeroPopupScene/Buy\nwait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene\n"
                   "run 0.5\ntap RuneScene/Equip\nrun 0.2\nwait Slot_0/Icon\n"),
              "");
    EXPECT_EQ(runes.GetHeroRunes(3).size(), 1u);
    EXPECT_EQ(money.Gems(), 0);
}

TEST_F(RuneScreen, ScrollsToTheHeroOfTheLastVisit) {
    for (int hero = 2; hero < 11; ++hero) Profile<Progress>().GetHeroItem(hero)->SetUnlocked(true);
    ScreenStack::Instance().OpenMain(RuneSceneParams{10});
    EXPECT_EQ(Play("wait RuneScene\nrun 0.5\ntap RuneScene/Hero_10\n"), "");
}

TEST_F(RuneScreen, KeepsTheHeroesAboveTheSelectedOneVisible) {
    Profile<Progress>().GetHeroItem(2)->SetUnlocked(true);
    ScreenStack::Instance().OpenMain(RuneSceneParams{2});
    EXPECT_EQ(Play("wait RuneScene\nrun 0.5\ntap RuneScene/Hero_0\n"), "");
}

TEST_F(RuneScreen, SelectingAnotherHeroHidesTheStatChange) {
    Add(RuneType(0), 1);
    Open();
    const auto gain = [] { return ScreenStack::Instance().Front()->GetNode().Find("Change")->Get<Rect>()->alpha; };
    ASSERT_EQ(Play("wait RuneScene\nrun 0.5\ntap Bag_0\nrun 0.2\ntap RuneScene/Equip\nrun 0.5\n"), "");
    EXPECT_EQ(gain(), 1);
    EXPECT_EQ(Play("tap RuneScene/Hero_2\nrun 0.2\n"), "");
    EXPECT_EQ(gain(), 0);
}

TEST_F(RuneScreen, AutomaticEnhancementPausesBehindAQuestion) {
    Add(RuneType(0), 1);
    money.SetCrystals(5000);
    Open();
    ASSERT_EQ(Play("wait RuneScene\nrun 0.5\ntap Bag_0\nrun 0.2\ntap RuneScene/Enhance\nwait EnhanceBench\nrun 0.3\n"
                   "tap EnhanceBench/Auto\nrun 0.5\ntap RuneScene/More\nrun 0.5\n"),
              "");
    const float crystals = money.Crystals();
    EXPECT_LT(crystals, 5000);
    EXPECT_EQ(Play("run 4\n"), "");
    EXPECT_EQ(money.Crystals(), crystals);
    EXPECT_EQ(Play("back\nrun 4\n"), "");
    EXPECT_LT(money.Crystals(), crystals) << "it goes on afterwards";
}
