#include "../played_screens.h"
#include "../table_rows.h"
#include "base/achievement_service.h"
#include "base/build_settings.h"
#include "base/game_clock.h"
#include "base/local_storage.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "design/game_tables.h"
#include "features/quests/quest_lists.h"
#include "features/quests/quest_records.h"
#include "features/quests/quest_row_ui.h"
#include "features/quests/unclaimed_gifts.h"
#include "features/worldmap/hub_button_ui.h"
#include "features/worldmap/hub_hooks.h"
#include "player/money.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "screens/screen_stack.h"
#include "ui/toggle_group.h"

class QuestBoard : public PlayedScreens {
protected:
    QuestBoard() {
        SetDay(0);
        QuestSet::ReloadAll();
        QuestLists::Refresh();
    }
    ~QuestBoard() override { GameClock::Reset(); }
    void SetDay(int later) {
        GameClock::Reset();
        GameClock::Instance().SetServerTime(GameClock::FromSeconds(1804672800 + later * 86400), true);
    }
    static void PlayBattles(int count) {
        for (int i = 0; i < count; ++i) BattleEvents::StartGame.Raise(), BattleEvents::FinishGame.Raise(true);
    }
    static Quest& FindDailyQuest(const char* goal) {
        for (const auto& quest : QuestLists::Get(QuestLists::DAILY).Quests())
            if (quest->Row().HasGoal(goal)) return *quest;
        throw std::runtime_error("no such quest today");
    }
    Money& money = Profile<Money>();
};

TEST_F(QuestBoard, DailyQuestsGiveTheirRewardOnce) {
    Quest& play = FindDailyQuest("PLAY");
    const std::string row = "Quest_" + std::to_string(play.Id());
    ScreenStack::Instance().OpenMain("QuestScene");
    ASSERT_EQ(Play("wait QuestScene\nrun 0.5\nexpect " + row + "/Count 0/2\ngone " + row + "/Claim\n"), "");
    PlayBattles(2);
    const float before = money.Gems();
    ScreenStack::Instance().ReopenMain();
    ASSERT_EQ(Play("wait QuestScene\nrun 0.5\ntap " + row + "/Claim\nwait RewardGiftPopupScene\nrun 0.5\nback\n" +
                   "gone RewardGiftPopupScene 5\ngone " + row + "/Claim\nexpect Quest_0/Count 1/6\n"),
              "");
    EXPECT_EQ(money.Gems(), before + 4);
    Restart();
    QuestSet::ReloadAll();
    EXPECT_TRUE(FindDailyQuest("PLAY").IsClaimed());
}

TEST_F(QuestBoard, EachListHasAQuestForAllOthers) {
    for (const auto list : {QuestLists::DAILY, QuestLists::WEEKLY}) {
        const auto& quests = QuestLists::Get(list).Quests();
        const auto forAll =
            std::ranges::find_if(quests, [](const auto& one) { return QuestLists::IsListCompletionQuest(*one); });
        ASSERT_NE(forAll, quests.end());
        EXPECT_EQ((*forAll)->RequiredCount(), int(quests.size()) - 1) << "its count in the table";
    }
}

TEST_F(QuestBoard, OneTapClaimsAllFinishedQuests) {
    int ready = 0, gems = 0;
    std::string row;
    for (const auto& quest : QuestLists::Get(QuestLists::DAILY).Quests()) {
        if (QuestLists::IsListCompletionQuest(*quest)) continue;
        quest->SetCount(quest->RequiredCount());
        row = "Quest_" + std::to_string(quest->Id());
        for (const auto& gift : quest->Rewards()) gems += gift->ItemType() == ItemType::Gem ? gift->quantity : 0;
        ++ready;
    }
    ASSERT_GT(ready, 1);
    const float before = money.Gems();
    ScreenStack::Instance().OpenMain("QuestScene");
    ASSERT_EQ(Play("wait QuestScene\nrun 0.5\ntap " + row +
                   "/Claim\nwait RewardGiftPopupScene\nrun 0.5\nback\n"
                   "gone RewardGiftPopupScene 5\n"),
              "");
    EXPECT_EQ(money.Gems(), before + float(gems));
    for (const auto& quest : QuestLists::Get(QuestLists::DAILY).Quests())
        EXPECT_TRUE(QuestLists::IsListCompletionQuest(*quest) || quest->IsClaimed()) << quest->Id();
}

TEST_F(QuestBoard, OneTapClaimsAllFinishedSteps) {
    for (const int hero : {2, 3, 4}) Profile<Progress>().GetHeroItem(hero)->SetUnlocked(true);
    QuestSet::CatchUpAll();
    const Quest& heroes = *QuestLists::Get(QuestLists::LASTING).Find(49);
    ASSERT_TRUE(heroes.CanClaim());
    ScreenStack::Instance().OpenMain("QuestScene");
    ASSERT_EQ(Play("wait QuestScene\nrun 0.5\ntap Quest_49/Claim\nwait RewardGiftPopupScene\n"), "");
    EXPECT_EQ(heroes.RequiredCount(), 6) << "after 1 and 3";
}

// The player keeps what was reached, so the reward would come again and again.
TEST_F(QuestBoard, WhatWasReachedIsRewardedOnce) {
    const auto row = std::make_shared<QuestItemData>();
    row->goal = "COUNT HERO", row->counts = {1}, row->stepRewards = {{}}, row->loop = 1;
    const TableOverride<QuestItemData> quests("QuestDataLoader/daily_quests", {row});
    QuestSet::ReloadAll();
    Quest& heroes = FindDailyQuest("COUNT HERO");
    ASSERT_TRUE(heroes.CanClaim());
    heroes.MarkClaimed();
    EXPECT_FALSE(heroes.CanClaim());
}

// A quest leads to a screen only when the world map has opened the button of that screen.
TEST_F(QuestBoard, QuestsLeadOnlyToUnlockedScreens) {
    const auto go = [this](QuestLists::List list, const char* goal) {
        const auto& quests = QuestLists::Get(list).Quests();
        const auto quest = std::ranges::find_if(quests, [&](const auto& one) { return one->Row().goal == goal; });
        ScreenStack::Instance().OpenMain("WorldMap");
        EXPECT_EQ(Play("wait WorldMap\nrun 1\n"), "");
        while (ScreenStack::Instance().Front()->GetNode().name != "WorldMap") Play("back\nrun 1\n");
        ScreenStack::Instance().AddScreen("QuestScene");
        EXPECT_EQ(Play("wait QuestScene\nrun 0.5\ntap QuestScene/Tab_" + std::to_string(list) + "\nrun 0.3\n"), "");
        World::Get().Root().Find("Quest_" + std::to_string((*quest)->Id()))->Get<QuestRowUI>()->OpenDestination();
        Play("run 1\n");
        return ScreenStack::Instance().Front()->GetNode().name;
    };
    EXPECT_EQ(go(QuestLists::LASTING, "UPGRADE CRYSTAL_MINE"), "NotifyPopupScene") << "no map has been won yet";
    EXPECT_TRUE(ScreenStack::Instance().IsScreenOpen("QuestScene")) << "the notice opens above the quests";
    const auto win = [](int maps) {
        for (int map = 0; map < maps; ++map) Profile<Progress>().maps[size_t(map)].stars = 1;
    };
    win(4);
    EXPECT_EQ(go(QuestLists::WEEKLY, "SUMMON OPEN_RUNE_CHEST"), "ShopScene");
    EXPECT_FALSE(World::Get().Root().Find("WorldMap")->Find("Shop")->Get<HubButtonUI>()->IsNew())
        << "the shop was visited";
    win(15);
    EXPECT_EQ(go(QuestLists::LASTING, "UPGRADE CRYSTAL_MINE"), "CrystalMinePopUp");
    EXPECT_EQ(go(QuestLists::LASTING, "UPGRADE STAR_SILVER"), "UpgradeScene");
    EXPECT_EQ(go(QuestLists::LASTING, "UPGRADE STAR_GOLD"), "UpgradeScene");
    EXPECT_EQ(World::Get().Root().Find("UpgradeScene")->Find("Tabs")->Get<ToggleGroup>()->SelectedIndex(), 1);
    EXPECT_EQ(go(QuestLists::LASTING, "BUY HERO"), "HeroScene");
    EXPECT_EQ(go(QuestLists::LASTING, "PLAY TRIAL_HERO"), "TrialHeroScene");
    EXPECT_EQ(go(QuestLists::WEEKLY, "ENHANCE ANY_RUNE"), "RuneScene");
    EXPECT_EQ(go(QuestLists::DAILY, "KILL ENEMY"), "WorldMap");
    win(22);
    EXPECT_EQ(go(QuestLists::LASTING, "KILL ANY_BOSS"), "SelectHeroScene");
    EXPECT_EQ(LocalStorage::Get().GetInt("worldmap_select_index"), 0) << "the last boss is still in the first world";
}

// Midnight must not take away what was earned.
TEST_F(QuestBoard, RewardsOfYesterdayAreKept) {
    PlayBattles(2);
    const float before = money.Gems();
    SetDay(1);
    EXPECT_TRUE(QuestLists::Refresh());
    EXPECT_FALSE(QuestLists::Refresh()) << "one new day";
    EXPECT_EQ(FindDailyQuest("PLAY").Count(), 0);
    Restart();
    EXPECT_TRUE(HubHooks::OpenNextPopup());
    EXPECT_EQ(Play("wait RewardGiftPopupScene\n"), "");
    EXPECT_EQ(Profile<Money>().Gems(), before + 4);
    EXPECT_FALSE(Profile<UnclaimedGifts>().Deliver()) << "once";
}

// The reward for completing all quests is also kept if the player has not looked at any of them.
TEST_F(QuestBoard, TheRewardForAllQuestsOfYesterdayIsKept) {
    int earned[2]{};  // gems, crystals
    for (const auto& quest : QuestLists::Get(QuestLists::DAILY).Quests()) {
        if (!QuestLists::IsListCompletionQuest(*quest)) quest->SetCount(quest->RequiredCount());
        for (const auto& gift : quest->Rewards()) earned[gift->ItemType() == ItemType::Crystal] += gift->quantity;
    }
    SetDay(1);
    EXPECT_TRUE(QuestLists::Refresh());
    const float gems = money.Gems(), crystals = money.Crystals();
    EXPECT_TRUE(Profile<UnclaimedGifts>().Deliver());
    EXPECT_EQ(money.Gems(), gems + earned[0]);
    EXPECT_EQ(money.Crystals(), crystals + earned[1]);
}

TEST_F(QuestBoard, WeeklyQuestsKeepTheirProgressOnANewDay) {
    PlayBattles(2);
    const auto weeklyPlay = [] {
        for (const auto& quest : QuestLists::Get(QuestLists::WEEKLY).Quests())
            if (quest->Row().HasGoal("PLAY")) return quest->Count();
        return -1;
    };
    SetDay(1);
    QuestLists::Refresh();
    EXPECT_EQ(weeklyPlay(), 2);
    SetDay(8);
    QuestLists::Refresh();
    EXPECT_EQ(weeklyPlay(), 0);
}

TEST_F(QuestBoard, CupBattlesCount) {
    Quest* cup = nullptr;
    for (const auto& quest : QuestLists::Get(QuestLists::LASTING).Quests())
        if (quest->Row().goal == "PLAY TOURNAMENT") cup = quest.get();
    ASSERT_TRUE(cup);
    PlayBattles(1);
    EXPECT_EQ(cup->Count(), 0);
    Battle::Current().setup.mode = GameMode::TOURNAMENT;
    PlayBattles(1);
    Battle::Current().setup = {};
    EXPECT_EQ(cup->Count(), 1);
}

// ---- Achievements, which the game calls milestones

TEST_F(QuestBoard, MilestonesBeginWithWhatThePlayerHasDoneBefore) {
    const auto lasting = [](const char* goal) -> Quest& {
        const auto& quests = QuestLists::Get(QuestLists::LASTING).Quests();
        return **std::ranges::find_if(quests, [&](const auto& quest) { return quest->Row().goal == goal; });
    };
    Profile<Progress>().maps[0].stars = 1;
    Quest& kills = lasting("KILL ENEMY");
    kills.SetCount(500), kills.MarkClaimed(), kills.SetCount(500);  // each step of a quest begins at 0
    lasting("CAST HERO").SetCount(20);
    ScreenStack::Instance().OpenMain("WorldMap");
    EXPECT_EQ(Play("wait AchievementNotice\nexpect AchievementNotice/Title First Light +1\nrun 1\n"), "");
    ScreenStack::Instance().PopUp("NewsFeedScene");
    EXPECT_EQ(Play("wait NewsFeedScene\nrun 6\nback\nwait AchievementNotice\n"), "") << "the popup has covered it";
    EXPECT_EQ(Play("gone AchievementNotice 5\n"), "");
    HubHooks::RefreshAll();
    EXPECT_EQ(Play("gone AchievementNotice 0\n"), "") << "once";
    ScreenStack::Instance().OpenMain("QuestScene");
    EXPECT_EQ(Play("wait QuestScene\nrun 0.5\ntap Milestones\nwait AchievementsScene\nrun 0.5\n"
                   "wait first_light/Check\nexpect first_light/Goal Win map 1\nwait thousand_lights/Check\n"
                   "gone end_of_the_valley/Check 0\nexpect hand_on_the_lantern/Count 20/500\n"),
              "");
}

TEST_F(QuestBoard, ARestoredGameTakesAwayNoMilestone) {
    const std::string copy = PlayerProfile::Instance().MakeCloudCopy();
    Profile<Progress>().maps[0].stars = 1;
    QuestSet::CatchUpAll();
    ASSERT_TRUE(PlayerProfile::Instance().RestoreCloudCopy(copy));
    EXPECT_EQ(Profile<Progress>().maps[0].stars, 0);
    ScreenStack::Instance().OpenMain("AchievementsScene");
    EXPECT_EQ(Play("wait AchievementsScene\nwait first_light/Check\n"), "");
}

TEST_F(QuestBoard, AchievementsAreReportedToThePlatform) {
    struct Platform : AchievementService {
        explicit Platform(std::vector<std::string>& all) : reports(all) {}
        void Report(const std::string& key, int count, int required) override {
            reports.push_back(key + " " + std::to_string(count) + "/" + std::to_string(required));
        }
        bool Show() override { return false; }
        std::vector<std::string>& reports;
    };
    std::vector<std::string> reports;
    AchievementService::current = std::make_unique<Platform>(reports);
    Profile<Progress>().maps[0].stars = 3;
    BuildSettings::Instance().isTest = true;
    QuestSet::CatchUpAll(), HubHooks::RefreshAll();
    EXPECT_TRUE(reports.empty()) << "developers can cheat";
    BuildSettings::Instance().isTest = false;
    QuestSet::CatchUpAll();
    EXPECT_EQ(reports, std::vector<std::string>{"first_light 1/1"});
    HubHooks::RefreshAll();
    EXPECT_EQ(std::ranges::count(reports, "first_light 1/1"), 2) << "the first report may have been lost";
    EXPECT_EQ(std::ranges::count(reports, "good_company 1/7"), 1) << "steps on the way";
    EXPECT_EQ(Play("run 2\ngone AchievementNotice 0\n"), "") << "the platform has notices of its own";
    AchievementService::current.reset();
}
