#include "../shop/instant_store.h"
#include "base/types/item_type.h"
#include "design/game_tables.h"
#include "features/events/first_week/first_week_data.h"
#include "features/events/first_week/first_week_packs.h"
#include "features/quests/quest_set.h"
#include "features/worldmap/hub_hooks.h"
#include "hud/world_map_params.h"
#include "player/money.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "player/tutorial_data.h"
#include "screens/screen_stack.h"
#include "ui/text.h"

class FirstWeek : public PayingPlayer {
protected:
    static constexpr int64_t kStart = 1804672800;
    FirstWeek() { SetDay(0); }
    ~FirstWeek() override { GameClock::Reset(); }
    static void SetDay(int later) {
        GameClock::Reset();
        GameClock::Instance().SetServerTime(GameClock::FromSeconds(kStart + later * GameClock::DAY_SECONDS), true);
    }
    static void VisitMap(int day) { SetDay(day), HubHooks::RefreshAll(); }
    static void WinMap(int map) { Profile<Progress>().GetMap(map)->stars = 3; }
    static void StartWeek() {
        HubHooks::RefreshAll();
        WinMap(0);
        HubHooks::RefreshAll();
    }
    static FirstWeekData& Week() { return Profile<FirstWeekData>(); }
    static Quest& FindQuest(int id) {
        for (QuestSet* set : QuestSet::All())
            for (const auto& quest : set->Quests())
                if (quest->Id() == id && dynamic_cast<const SevenDayQuestItemData*>(&quest->Row())) return *quest;
        throw std::runtime_error("no such quest this week");
    }
    const std::string closeReward = "wait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene 5\n";
};

TEST_F(FirstWeek, BeginsForNewPlayersWithTheirFirstVictory) {
    HubHooks::RefreshAll();
    EXPECT_FALSE(Week().IsOpen());
    Restart();
    WinMap(0);
    HubHooks::RefreshAll();
    EXPECT_TRUE(Week().IsOpen());
    VisitMap(8);
    EXPECT_FALSE(Week().IsOpen());
    HubHooks::OpenNextPopup();
    HubHooks::RefreshAll();
    EXPECT_FALSE(Week().IsOn()) << "the week never repeats";
}

TEST_F(FirstWeek, DoesNotBeginForExperiencedPlayers) {
    for (int map = 0; map < 3; ++map) WinMap(map);
    HubHooks::RefreshAll();
    WinMap(3);
    HubHooks::RefreshAll();
    EXPECT_FALSE(Week().IsOpen());
}

TEST_F(FirstWeek, GivesOneGiftForEachDayOfReturn) {
    StartWeek();
    HubHooks::RefreshAll();
    EXPECT_EQ(Week().CountUnclaimed(), 1) << "two visits on one day";
    VisitMap(3);
    EXPECT_EQ(Week().CountUnclaimed(), 2) << "missed days bring nothing";
    const float gems = Profile<Money>().Gems(), crystals = Profile<Money>().Crystals();
    ScreenStack::Instance().AddScreen("SevenDayEventScene");
    ASSERT_EQ(Play("wait SevenDayEventScene\nrun 0.5\nwait Bag/Empty\ntap Gifts/Day_3\n" + closeDetails +
                   "tap Gifts/Day_1\n" + closeReward + "wait Bag/Full\ntap Gifts/Day_1\n" + closeDetails +
                   "tap SevenDayEventScene/Take\n" + closeReward + "gone SevenDayEventScene/Take\n"),
              "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 25);
    EXPECT_EQ(Profile<Money>().Crystals(), crystals + 25);

    // The bag is paid for once, and then brings every gift of the week a second time.
    ASSERT_EQ(
        Play("tap Bag\nwait SignInRewardBundleScence\nrun 0.5\ntap SignInRewardBundleScence/Take\n" + closeReward), "");
    EXPECT_EQ(Week().CountUnclaimed(), 1) << "paid for, and not yet emptied";
    ASSERT_EQ(Play("tap SignInRewardBundleScence/Take\n" + closeReward + "gone SignInRewardBundleScence/Take\n"), "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 70) << "the bag itself holds 20 gems, too";
    Restart();
    EXPECT_EQ(Week().CountUnclaimed(), 0);
    EXPECT_TRUE(Week().Bag().isBought);
    EXPECT_TRUE(Week().Bag().IsEmpty());
}

TEST_F(FirstWeek, OpensItsQuestsDayByDay) {
    StartWeek();
    FindQuest(0).SetCount(2), FindQuest(2).SetCount(10), FindQuest(3).SetCount(1);
    EXPECT_TRUE(Week().CanTake(FindQuest(0)));
    EXPECT_FALSE(Week().CanTake(FindQuest(3))) << "counts already, but its day is tomorrow";
    const float gems = Profile<Money>().Gems();
    ScreenStack::Instance().AddScreen("SevenDayEventScene");
    ASSERT_EQ(Play("wait SevenDayEventScene\nrun 0.5\ntap Tab_1\nrun 0.3\ntap Quest_0/Claim\n" + closeReward +
                   "tap Quests/Day_2\nrun 0.3\nwait Quest_3\ngone Quest_3/Claim\n"),
              "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 5 + 5) << "one tap takes all of a day";
    VisitMap(1);
    EXPECT_TRUE(Week().CanTake(FindQuest(3)));
    FindQuest(1).SetCount(100);
    ScreenStack::Instance().ReopenMain();
    EXPECT_EQ(Play("run 0.5\ntap Tab_1\nrun 0.3\nwait Quest_1/Claim 0.1\n"), "") << "yesterday's reward still waits";
}

// A player who comes back from a quest's task finds the same tab, unless a gift waits on another one.
TEST_F(FirstWeek, OpensAtTheLastTabUnlessAGiftWaits) {
    StartWeek();
    ScreenStack::Instance().AddScreen("SevenDayEventScene");
    ASSERT_EQ(Play("wait SevenDayEventScene\nrun 0.5\ntap Tab_1\nwait Quest_0\n"), "");
    ScreenStack::Instance().ReopenMain();
    ASSERT_EQ(Play("run 0.5\ntap Gifts/Day_1\n" + closeReward + "tap Tab_1\nrun 0.3\n"), "");
    ScreenStack::Instance().ReopenMain();
    EXPECT_EQ(Play("run 0.5\nwait Quest_0 0.1\n"), "");
}

// New players unlock a map on nearly every visit, and other daily popups wait then.
TEST_F(FirstWeek, OpensByItselfOnceBeforeANewMap) {
    StartWeek();
    Profile<TutorialData>().CompleteTournamentTutorial();
    for (const char* hint : {"tut_hero_offer", "tut_hero_room"}) LocalStorage::Get().SetInt(hint, 1);
    BattleResult battle;
    battle.isVictory = true;
    for (battle.mapId = 1; battle.mapId < 5; ++battle.mapId) {
        WinMap(battle.mapId);
        ScreenStack::Instance().OpenMain("UpgradeScene");  // takes the place of a battle
        ASSERT_EQ(Play("wait UpgradeScene\nrun 0.5\n"), "");
        ScreenStack::Instance().OpenMain(WorldMapParams{.lastBattle = battle});
        const std::string week = battle.mapId == 3 ? "wait SevenDayEventScene 5\nrun 0.5\nback\n" : "";
        EXPECT_EQ(Play("wait WorldMap\n" + week + "wait SelectHeroScene 10\n"), "") << battle.mapId;
    }
}

TEST_F(FirstWeek, AnnouncesNoDayAfterTheLast) {
    StartWeek();
    VisitMap(5);
    ScreenStack::Instance().AddScreen("SevenDayEventScene");
    const std::string look = "wait SevenDayEventScene\nrun 0.5\ntap Tab_1\nrun 0.3\n";
    ASSERT_EQ(Play(look), "");
    const auto clock = [] {
        return ScreenStack::Instance().Front()->GetNode().Find("Clock")->Find("Time")->Get<Text>()->ShownText();
    };
    EXPECT_EQ(clock().substr(0, 8), "Next day");
    VisitMap(6);
    ASSERT_EQ(Play("run 0.5\n"), "");
    EXPECT_EQ(clock().substr(0, 4), "Ends");
    VisitMap(7);
    EXPECT_TRUE(Week().HasSeenDay(Week().Today())) << "nothing is new";
}

TEST_F(FirstWeek, DeliversUnclaimedGiftsAtItsEnd) {
    StartWeek();
    FindQuest(3).SetCount(1);
    VisitMap(365);
    const float gems = Profile<Money>().Gems();
    EXPECT_TRUE(HubHooks::OpenNextPopup());
    EXPECT_EQ(Profile<Money>().Gems(), gems + 25 + 10) << "the first day's gift and a quest";
    ASSERT_EQ(Play(closeReward), "");
    Restart();
    HubHooks::RefreshAll(), HubHooks::OpenNextPopup();
    EXPECT_EQ(Profile<Money>().Gems(), gems + 35);
}

TEST_F(FirstWeek, SellsPacksOnceAndOnTheirDay) {
    StartWeek();
    const auto pack = [](int id) {
        for (const auto& row : FirstWeekPacks::All())
            if (row->id == id) return row;
        return std::shared_ptr<const SaleBundleItemData>();
    };
    EXPECT_TRUE(Purchases::CanBuy(*pack(2)));
    EXPECT_FALSE(Purchases::CanBuy(*pack(0))) << "only on the sixth day";
    const float gems = Profile<Money>().Gems();
    ScreenStack::Instance().AddScreen("SevenDayEventScene");
    ASSERT_EQ(Play("wait SevenDayEventScene\nrun 0.5\ntap Tab_2\nrun 0.3\ntap Buy_2\n" + closeReward), "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 100);
    EXPECT_FALSE(Purchases::CanBuy(*pack(2)));

    // This pack holds a hero and six runes that the player chooses.
    VisitMap(5);
    bool isBought = false;
    FirstWeekPacks::Buy(pack(0), [&](bool isIt, const Gifts&) { isBought = isIt; });
    std::string script =
        "wait SelectedItemScene\nrun 0.5\ntap Thing_0\ntap Thing_1\nrun 0.2\ntap SelectedItemScene/Take\nwait "
        "SelectedRuneScene\nrun 0.5\n";
    for (int rune = 0; rune < 6; ++rune) script += "tap Thing_0\nrun 0.2\n";
    ASSERT_EQ(Play(script + "tap SelectedRuneScene/Take\nrun 1\n"), "");
    EXPECT_TRUE(isBought);
    EXPECT_TRUE(Profile<Progress>().IsHeroUnlocked(10));
    EXPECT_FALSE(pack(1)) << "the player has its hero now";
}
