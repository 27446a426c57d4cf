#include "../played_screens.h"
#include "base/badges.h"
#include "base/content_check.h"
#include "base/game_clock.h"
#include "base/local_storage.h"
#include "base/online/event_schedule.h"
#include "battle/battle.h"
#include "battle/rules/battle_rewards.h"
#include "features/offers/auto_offer_limiter.h"
#include "features/quests/quest_lists.h"
#include "features/worldmap/hub_hooks.h"
#include "features/worldmap/team_choice.h"
#include "features/worldmap/world_map_controller.h"
#include "hud/after_battle.h"
#include "hud/world_map_params.h"
#include "picture/background_jobs.h"
#include "player/ads_data.h"
#include "player/days/daily_state.h"
#include "player/user_info.h"
#include "screens/remembered_index.h"
#include "screens/screen_stack.h"
#include "ui/button.h"
#include "ui/canvas.h"
#include "ui/image.h"
#include "ui/picture_loading.h"
#include "ui/scroll_view.h"

#include <SDL.h>

#include <random>
#include <set>

// Goes from the world map into a battle by taps.
class WorldMap : public PlayedScreens {
protected:
    WorldMap() {
        Profile<TutorialData>().CompleteTournamentTutorial();  // else its invitation would open first
        Profile<TutorialData>().SkipMap(0);                    // else the first lesson would begin
        LocalStorage::Get().SetInt("tut_hero_offer", 1);       // else Wren's offer would open first
        SetDrawingEnabled(program.renderer, false);
    }
    void Open() { ScreenStack::Instance().OpenMain("WorldMap"); }
    void SetStars(int map, int stars) { Profile<Progress>().GetMap(map)->stars = stars; }
    static bool IsVisible(const std::string& name) {
        const Node* object = &ScreenStack::Instance().FindScreen("WorldMap")->GetNode();
        const size_t slash = name.find('/');
        object = object->Find(name.substr(0, slash));
        if (object && slash != name.npos) object = object->Find(name.substr(slash + 1));
        return object && object->IsActive();
    }
};

TEST_F(WorldMap, ShowsTheMapsThatCanBePlayed) {
    SetStars(0, 2), SetStars(1, 5);
    Open();
    EXPECT_EQ(Play("wait Map_2\nrun 0.5\nexpect Map_2/Number 3\nwait Map_1/Star_1\n"), "");
    EXPECT_EQ(Play("wait Map_3/Closed\n"), "") << "the road to it is closed";
    EXPECT_EQ(Play("tap Map_3\nwait NotifyPopupScene\nexpect NotifyPopupScene/Text Win map 3 first.\n"), "");
    EXPECT_NE(Play("wait Map_2/Closed 0.1\n"), "");
    EXPECT_NE(Play("wait Map_1/Star_2 1\n"), "") << "two nightmare stars";
}

TEST_F(WorldMap, ShowsEachBadgeThatIsCounted) {
    static std::set<BadgeType> counted;
    struct Listener : Engine::Tracked {
        void Add(BadgeType type, int) { counted.insert(type); }
    } listener;
    Badges::Changed.Add<&Listener::Add>(&listener);
    HubHooks::UpdateBadges();
    std::string screens;
    for (const std::string& file : ContentCheck::ListFiles(CONTENT "/screens", ".xml")) screens += ReadFile(file);
    for (const BadgeType type : counted) {
        if (type >= BadgeType::None) continue;  // belongs to a live event
        EXPECT_NE(screens.find("<BadgeUI type=\"" + WriteText(type) + "\""), screens.npos) << WriteText(type);
    }
    EXPECT_FALSE(counted.empty());
}

// On the first visit of a day the daily gift may cover the world map before it was drawn even once.
TEST_F(WorldMap, ShowsTheNewestMapBehindAScreenThatOpenedAtOnce) {
    for (int map = 0; map < 15; ++map) SetStars(map, 3);
    ScreenStack& screens = ScreenStack::Instance();
    const auto run = [this] {
        for (int i = 0; i < 30; ++i) program.RunFrame(1 / 30.0f);
    };
    screens.OpenMain("RuneScene"), run();
    Open();
    screens.AddScreen("DailyCheckInScene"), run();
    screens.Close(), run();
    const auto* map = dynamic_cast<WorldMapController*>(screens.Front());
    ASSERT_TRUE(map);
    const Node& newest = *map->GetNode().Find("Map_15");
    EXPECT_TRUE(Layout::FrameOf(map->scroll->GetNode()).Contains(Layout::FrameOf(newest).Middle()));
}

// The next battle may be in the world that the player has not looked at last.
TEST_F(WorldMap, ShowsAMapUnlockedInTheOtherWorld) {
    for (int map = 0; map < 31; ++map) SetStars(map, 3);
    Profile<Progress>().SetSideMapAnimationShown(1);
    Profile<TutorialData>().CompleteSelectWorldMap2();
    LocalStorage::Get().SetInt("worldmap_select_index", 0);
    BattleResult battle;
    battle.isVictory = true, battle.mapId = 30, battle.stars = 3;
    ScreenStack::Instance().OpenMain(WorldMapParams{.lastBattle = battle});
    EXPECT_EQ(Play("wait WorldMap\nrun 0.5\n"), "");
    EXPECT_TRUE(IsVisible("Map_31"));
    const Node& map = ScreenStack::Instance().FindScreen("WorldMap")->GetNode();
    EXPECT_EQ(map.Find("Map_31")->LocalScale().x, 0) << "it appears when the player looks there";
}

TEST_F(WorldMap, MarksAButtonAsNewUntilItsScreenWasOpened) {
    for (int map = 0; map < 5; ++map) SetStars(map, 3);
    Open();
    EXPECT_EQ(Play("wait Runes/New\nrun 1\ntap Runes\nwait RuneScene\nrun 1\nback\nwait Runes\ngone Runes/New 0\n"),
              "");
}

TEST_F(WorldMap, TakesTheChosenHeroesAndDifficultyIntoTheBattle) {
    SetStars(0, 3);
    Profile<Progress>().GetHeroItem(2)->SetUnlocked(true);
    Open();
    EXPECT_EQ(Play("wait Map_0\nrun 0.5\ntap Map_0\nwait SelectHeroScene\nrun 0.5\n"
                   "tap SelectHeroScene/Mode_2\nwait NotifyPopupScene\ngone NotifyPopupScene 5\n"
                   "expect SelectHeroScene/Hint/Words Touch a hero who should come along.\n"
                   "tap SelectHeroScene/Hint\nrun 0.2\ngone SelectHeroScene/Hint\n"
                   "tap SelectHeroScene/Start\nwait GamePlay 20\n"),
              "");
    EXPECT_EQ(Battle::Current().setup.difficulty, DifficultyType::NIGHTMARE) << "the next one after three stars";
    EXPECT_EQ(Battle::Current().setup.heroes, (std::vector{0, 2}));
    EXPECT_EQ(Profile<PlayerSettings>().GetSlotHeroId(GameMode::CAMPAIGN, SlotType::SLOT1), 2);
}

// Each size is painted anew, as on the first visit to a map.
TEST_F(WorldMap, OpensTheBriefingTogetherWithItsSmallMap) {
    SetDrawingEnabled(program.renderer, true);
    program.ui.Resize(640, 300 + int(std::random_device{}() % 60));
    Open();
    ASSERT_EQ(Play("wait Map_0\nrun 1\n"), "");
    BackgroundJobs::isSynchronous = false;
    ScreenStack::Instance().PopUp(TeamChoice{});
    const auto briefing = [] { return ScreenStack::Instance().FindScreen("SelectHeroScene"); };
    do program.RunFrame(1e-6f);  // a busy computer takes many frames, but the game waits only a second of its time
    while (!briefing() || PictureLoading::IsHidden(*briefing()->Get<Canvas>()));
    program.RunFrame(0.5f);  // after the clip that opens it
    BackgroundJobs::isSynchronous = true;
    const Vec2 middle = Layout::FrameOf(*briefing()->GetNode().Find("Painting")).Middle();
    const SDL_Rect box{int(middle.x) - 16, int(middle.y) - 8, 32, 16};
    std::vector<uint32_t> pixels(size_t(box.w * box.h));
    SDL_RenderReadPixels(program.renderer, &box, SDL_PIXELFORMAT_ARGB8888, pixels.data(), box.w * 4);
    EXPECT_GT(std::set(pixels.begin(), pixels.end()).size(), 50u) << "an empty box has a single colour";
}

TEST_F(WorldMap, ReopensTheTeamChoiceAfterTheHeroRoom) {
    const std::string hire =
        "wait Map_0\nrun 0.5\ntap Map_0\nwait SelectHeroScene\nrun 0.5\ntap SelectHeroScene/Mode_0\nrun 0.5\n"
        "gone Hero_2/Chosen 0\ntap SelectHeroScene/Hero_2\nrun 0.5\nwait Hero_2/Chosen 0\n"
        "tap SelectHeroScene/Hero_3\nwait RequirePopupScene\nrun 0.5\n"
        "tap RequirePopupScene/Yes\nwait HeroScene\nrun 0.5\n";
    SetStars(0, 3);
    LocalStorage::Get().SetInt("tut_hero_select", 1);
    Profile<Progress>().GetHeroItem(2)->SetUnlocked(true);
    Open();
    EXPECT_EQ(Play(hire + "back\ngone HeroScene 3\nwait SelectHeroScene 1\nrun 0.5\ntap SelectHeroScene/Start\n"
                          "wait GamePlay 60\n"),
              "");
    EXPECT_EQ(Battle::Current().setup.difficulty, DifficultyType::NORMAL) << "the map offers another one";
    EXPECT_EQ(Battle::Current().setup.heroes, (std::vector{0, 2}));
}

// The map offers hell. The player changes the team there, and then selects another difficulty.
TEST_F(WorldMap, KeepsTheTeamDuringAVisitToTheHeroRoom) {
    SetStars(0, 9);
    LocalStorage::Get().SetInt("tut_hero_select", 1);
    Profile<Progress>().GetHeroItem(2)->SetUnlocked(true);
    Open();
    EXPECT_EQ(Play("wait Map_0\nrun 0.5\ntap Map_0\nwait SelectHeroScene\nrun 0.5\n"
                   "tap SelectHeroScene/Hero_2\nrun 0.5\ntap SelectHeroScene/Mode_0\nrun 0.5\n"
                   "tap SelectHeroScene/Hero_3\nwait RequirePopupScene\nrun 0.5\n"
                   "tap RequirePopupScene/Yes\nwait HeroScene\nrun 0.5\nback\ngone HeroScene 3\n"
                   "wait SelectHeroScene 1\nrun 0.5\nwait Slot_1/Taken 0.1\n"),
              "");
}

TEST_F(WorldMap, DoesNotReopenTheTeamChoiceAfterGoHome) {
    SetStars(0, 3);
    LocalStorage::Get().SetInt("tut_hero_select", 1);
    Open();
    EXPECT_EQ(Play("wait Map_0\nrun 0.5\ntap Map_0\nwait SelectHeroScene\nrun 0.5\ntap SelectHeroScene/Hero_3\n"
                   "wait RequirePopupScene\nrun 0.5\ntap RequirePopupScene/Yes\nwait HeroScene\nrun 0.5\n"),
              "");
    ScreenStack::Instance().GoHome();
    EXPECT_EQ(Play("gone HeroScene 3\nrun 1\ngone SelectHeroScene 0\n"), "");
}

// The map offers hell, but the player fights at another difficulty, and starts again there.
TEST_F(WorldMap, KeepsTheTeamWhenABattleIsRestarted) {
    SetStars(0, 9), SetStars(1, 9);
    LocalStorage::Get().SetInt("tut_hero_select", 1);
    Profile<Progress>().GetHeroItem(2)->SetUnlocked(true);
    Open();
    EXPECT_EQ(Play("wait Map_1\nrun 0.5\ntap Map_1\nwait SelectHeroScene\nrun 0.5\n"
                   "tap SelectHeroScene/Mode_1\nrun 0.5\ntap SelectHeroScene/Hero_2\nrun 0.5\n"
                   "tap SelectHeroScene/Start\nwait GamePlay 60\nrun 1\n"),
              "");
    AfterBattle::HandleAnswer(PopupAnswer::Replay);
    EXPECT_EQ(Play("wait SelectHeroScene 60\nrun 0.5\nwait Slot_1/Taken 0.1\n"), "");
}

// The player changes the team for hell, and then again for another difficulty.
TEST_F(WorldMap, SavesATeamForTheDifficultyItWasChosenFor) {
    SetStars(0, 9), SetStars(1, 9);
    LocalStorage::Get().SetInt("tut_hero_select", 1);
    for (const int hero : {2, 4}) Profile<Progress>().GetHeroItem(hero)->SetUnlocked(true);
    Open();
    const std::string open = "run 0.5\ntap Map_1\nwait SelectHeroScene\nrun 0.5\n";
    EXPECT_EQ(Play("wait Map_1\n" + open +
                   "tap SelectHeroScene/Hero_2\nrun 0.5\ntap SelectHeroScene/Mode_0\nrun 0.5\n"
                   "tap SelectHeroScene/Hero_4\nrun 0.5\nback\ngone SelectHeroScene 3\n" +
                   open + "tap SelectHeroScene/Mode_0\nrun 0.5\nwait Slot_2/Taken 0.1\n"),
              "");
}

// On a finished map there is nothing left to win, so it offers the difficulty that was played last.
TEST_F(WorldMap, OffersTheLastDifficultyOnAFinishedMap) {
    SetStars(0, 9), SetStars(1, 9);
    LocalStorage::Get().SetInt("tut_hero_select", 1);
    Open();
    const std::string open = "run 0.5\ntap Map_1\nwait SelectHeroScene\nrun 0.5\n";
    ASSERT_EQ(Play("wait Map_1\n" + open +
                   "wait SelectHeroScene/Rules 0.1\ntap SelectHeroScene/Mode_1\nrun 0.5\n"
                   "tap SelectHeroScene/Start\nwait GamePlay 60\nrun 1\n"),
              "");
    AfterBattle::HandleAnswer(PopupAnswer::Quit);
    RememberedIndex::forgetAll.Raise();  // as after a restart
    EXPECT_EQ(Play("gone LoadingBar/Picture 60\n" + open + "tap SelectHeroScene/Start\nwait GamePlay 60\n"), "");
    EXPECT_EQ(Battle::Current().setup.difficulty, DifficultyType::NIGHTMARE);
}

// The battle was on an early map, far from the newest.
TEST_F(WorldMap, ShowsTheMapOfTheLastBattle) {
    for (int map = 0; map < 16; ++map) SetStars(map, 9);
    Battle::Current().setup.mapId = 0;
    AfterBattle::HandleAnswer(PopupAnswer::Quit);
    EXPECT_EQ(Play("wait Map_0 5\nrun 1\ntap Map_0\nwait SelectHeroScene 5\n"), "");
}

// The player has lost a trial with a lent hero, on a map that is still locked.
TEST_F(WorldMap, ShowsTheNewestMapAfterALostTrial) {
    for (int map = 0; map < 3; ++map) SetStars(map, 3);
    Profile<Money>().RefreshData();  // these stars pay for upgrades
    Battle::Current().setup = {.mapId = 16, .mode = GameMode::HERO_TRIAL};
    ScreenStack::Instance().PopUp(BattleResult{.mapId = 16});
    EXPECT_EQ(Play("wait RewardPopupScene\nrun 5\ntap Advice_0/Go\nwait UpgradeScene 5\nrun 1\nback\nrun 1\n"
                   "tap Map_3\nwait SelectHeroScene 5\n"),
              "");
}

TEST_F(WorldMap, KeepsATeamChosenForAnotherDifficultyOfAFinishedMap) {
    SetStars(0, 9);
    LocalStorage::Get().SetInt("tut_hero_select", 1);
    Profile<Progress>().GetHeroItem(2)->SetUnlocked(true);
    Open();
    const std::string open = "run 0.5\ntap Map_0\nwait SelectHeroScene\nrun 0.5\n";
    EXPECT_EQ(Play("wait Map_0\n" + open +
                   "tap SelectHeroScene/Mode_1\nrun 0.5\ntap SelectHeroScene/Hero_2\nrun 0.5\nback\n"
                   "gone SelectHeroScene 5\n" +
                   open + "wait Slot_1/Taken 0.1\n"),
              "");
}

TEST_F(WorldMap, KeepsTheTeamWhenAnotherDifficultyIsOnlyLookedAt) {
    SetStars(0, 9);
    Profile<Progress>().GetHeroItem(2)->SetUnlocked(true);
    PlayerSettings& setting = Profile<PlayerSettings>();
    setting.SetSlotHeroId(GameMode::CAMPAIGN, SlotType(0), 0),
        setting.SetSlotHeroId(GameMode::CAMPAIGN, SlotType(1), 2);
    setting.SetSlotHeroId(GameMode::CHALLENGE, SlotType(0), 2);  // a single hero, as hell demands
    Open();
    EXPECT_EQ(Play("wait Map_0\nrun 0.5\ntap Map_0\nwait SelectHeroScene\nrun 0.5\n"
                   "tap SelectHeroScene/Mode_0\nrun 0.5\nback\ngone SelectHeroScene 5\n"),
              "");
    EXPECT_EQ(setting.GetSlotHeroId(GameMode::CAMPAIGN, SlotType(0)), 0);
    EXPECT_EQ(setting.GetSlotHeroId(GameMode::CAMPAIGN, SlotType(1)), 2);
}

// In hell this map allows at most two heroes, which must not change the campaign's team.
TEST_F(WorldMap, KeepsTheCampaignsTeamWhenHellHasAnother) {
    SetStars(0, 9), SetStars(1, 9);
    LocalStorage::Get().SetInt("tut_hero_select", 1);
    for (int slot = 0; slot < 3; ++slot) {
        Profile<Progress>().GetHeroItem(2 * slot)->SetUnlocked(true);
        Profile<PlayerSettings>().SetSlotHeroId(GameMode::CAMPAIGN, SlotType(slot), 2 * slot);
    }
    Open();
    ASSERT_EQ(Play("wait Map_1\nrun 0.5\ntap Map_1\nwait SelectHeroScene\nrun 0.5\ntap SelectHeroScene/Mode_0\n"
                   "run 0.2\ntap SelectHeroScene/Mode_2\nrun 0.2\ntap Slot_2/Taken\nrun 0.2\n"
                   "tap SelectHeroScene/Start\nwait GamePlay 60\nrun 1\n"),
              "");
    EXPECT_EQ(Battle::Current().setup.heroes, (std::vector{0, 2}));
    AfterBattle::HandleAnswer(PopupAnswer::Replay);
    EXPECT_EQ(Play("wait SelectHeroScene 60\ngone LoadingBar/Picture 20\nrun 0.5\ngone Slot_2/Taken 0\ntap "
                   "SelectHeroScene/Mode_0\nrun 0.2\n"
                   "wait Slot_2/Taken 0.1\n"),
              "");
}

// Hell begins with the campaign's team, which may have too many heroes.
TEST_F(WorldMap, MarksARuleThatTheTeamBreaks) {
    SetStars(0, 9), SetStars(1, 6);
    LocalStorage::Get().SetInt("tut_hero_select", 1);
    for (int slot = 0; slot < 3; ++slot) {
        Profile<Progress>().GetHeroItem(2 * slot)->SetUnlocked(true);
        Profile<PlayerSettings>().SetSlotHeroId(GameMode::CAMPAIGN, SlotType(slot), 2 * slot);
    }
    Open();
    EXPECT_EQ(Play("wait Map_1\nrun 0.5\ntap Map_1\nwait SelectHeroScene\nrun 0.5\n"
                   "expect Rule_1/Words Heroes, at most: 2\nwait Rule_1/Broken 1\ngone Rule_0/Broken 1\n"
                   "tap Slot_1/Taken\ngone Rule_1/Broken 1\n"),
              "");
}

// Each battle is won with three stars and opens the next difficulty; the first of each map opens the next map.
TEST_F(WorldMap, FortyMapsOpenOneAfterTheOther) {
    const GameTables& tables = GameTables::Instance();
    Profile<Progress>().SetSideMapAnimationShown(1);
    LocalStorage::Get().SetInt(AutoOfferLimiter::kPlayTimeKey, 1800);
    for (int map = 0; map < 40; ++map) {
        const std::string name = "Map_" + std::to_string(map), next = "Map_" + std::to_string(map + 1);
        if (map == 0) Open();
        else ScreenStack::Instance().ReopenMain();
        ASSERT_EQ(Play("run 0.2\nwait " + name + "\nrun 0.3\n"), "");
        if (map == 5) {  // an offer opens after this victory, and after no other on the same day
            ASSERT_EQ(Play("wait OneTimeOfferScene 2\nrun 0.4\nback\ngone OneTimeOfferScene 3\n"), "") << name;
        }
        EXPECT_TRUE(!IsVisible(next) || IsVisible(next + "/Closed")) << name;
        ASSERT_EQ(Play("tap " + name + "\nwait SelectHeroScene\nrun 0.4\n"), "") << name;
        for (int difficulty = 0; difficulty < 3; ++difficulty) {
            const std::string mode = "tap SelectHeroScene/Mode_";
            EXPECT_EQ(Play(mode + std::to_string(difficulty) + "\nrun 0.2\n"), "") << name;
            EXPECT_FALSE(ScreenStack::Instance().IsScreenOpen("NotifyPopupScene")) << name << " is refused";
            if (difficulty < 2) {
                EXPECT_EQ(Play(mode + std::to_string(difficulty + 1) +
                               "\nwait NotifyPopupScene 1\ngone NotifyPopupScene 5\n"),
                          "")
                    << name << " opens too early";
            }

            const auto& waves = difficulty < 2 ? tables.mapData.at(size_t(map))->GetVariant(0)
                                               : tables.challengeMapData.at(size_t(map));
            EXPECT_FALSE(MapWaves::Read(waves, tables.configCodex.enemyCount).waves.empty()) << waves;
            BattleResult battle;
            battle.isVictory = true, battle.mapId = map, battle.stars = 3 * (difficulty + 1);
            BattleRewards::Grant(battle);
        }
        for (const int enemy : tables.enemiesByMap.at(size_t(map)))
            EXPECT_TRUE(Profile<CodexProgress>().IsEnemyUnlocked(enemy)) << name << " has shown " << enemy;
    }
    EXPECT_EQ(Profile<Money>().NormalStars(), 120);
    EXPECT_EQ(Profile<Money>().NightmareStars(), 120);
    EXPECT_EQ(Profile<Money>().HellStars(), 120);
}

TEST_F(WorldMap, SwitchingWorldsShowsTheNewestMap) {
    for (int map = 0; map < 23; ++map) SetStars(map, 3);
    Open();
    ASSERT_EQ(Play("wait Map_20\nrun 0.5\ntap Worlds/Day\nrun 0.5\n"), "");
    ScreenStack::Instance().ReopenMain();  // shows the end of the first world again
    EXPECT_EQ(Play("wait Map_19\nrun 0.5\ntap Worlds/Night\nrun 0.5\ntap Map_23\nwait SelectHeroScene 5\n"), "");
}

TEST_F(WorldMap, OpensTheSecondWorldOnceAndThenRemembersTheChoice) {
    for (int map = 0; map < 20; ++map) SetStars(map, 1);
    Open();
    ASSERT_EQ(Play("wait Map_20\nrun 0.5\ntap Worlds/Day\nrun 0.2\n"), "");
    EXPECT_TRUE(IsVisible("Map_3"));
    EXPECT_FALSE(IsVisible("Map_20"));
    ScreenStack::Instance().ReopenMain();
    ASSERT_EQ(Play("run 0.5\n"), "");
    EXPECT_TRUE(IsVisible("Map_3"));
}

TEST_F(WorldMap, OpensAtAReplayedMapOrAtTheRestoredProgress) {
    for (int map = 0; map < 25; ++map) SetStars(map, 1);
    SetStars(3, 3);
    BattleResult battle;
    battle.isVictory = true, battle.mapId = 3, battle.starsBefore = 1;
    ScreenStack::Instance().OpenMain(WorldMapParams{.lastBattle = battle});
    ASSERT_EQ(Play("wait Map_3\nrun 0.5\n"), "");
    EXPECT_TRUE(IsVisible("Map_3"));
    PlayerProfile::Restored.RaiseGuarded();
    ASSERT_EQ(Play("run 0.5\ntap Map_25\nwait SelectHeroScene\n"), "");
    LocalStorage::Get().SetInt("worldmap_select_index", 0);
    PlayerProfile::Restored.RaiseGuarded();
    ScreenStack::Instance().ReopenMain();
    ASSERT_EQ(Play("run 0.5\ntap Map_25\nwait SelectHeroScene\n"), "");
}

TEST_F(WorldMap, RestoredGamesContinueOnThePresentDay) {
    GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
    SetStars(0, 1);
    const std::string copy = PlayerProfile::Instance().MakeCloudCopy();  // from before the first quests
    Open();
    ASSERT_EQ(Play("wait Map_1\nrun 0.5\n"), "");
    ASSERT_TRUE(PlayerProfile::Instance().RestoreCloudCopy(copy));
    EXPECT_EQ(QuestLists::SecondsLeft(QuestLists::DAILY), 0);
    PlayerProfile::Restored.RaiseGuarded();
    EXPECT_GT(QuestLists::SecondsLeft(QuestLists::DAILY), 0);
}

TEST_F(WorldMap, AnimatesAVictoryEvenAfterAVisitElsewhere) {
    for (int map = 0; map < 21; ++map) SetStars(map, 1);
    BattleResult battle;
    battle.isVictory = true, battle.mapId = 20;
    ScreenStack::Instance().OpenMain(WorldMapParams{.lastBattle = battle});
    ASSERT_EQ(Play("wait Map_20\nrun 0.2\n"), "");
    Node& map = *ScreenStack::Instance().FindScreen("WorldMap")->GetNode().Find("Map_20");
    EXPECT_EQ(map.LocalScale().x, 0) << "the animation is still to come";
    ASSERT_EQ(Play("tap Worlds/Day\nrun 0.2\ntap Worlds/Night\nrun 0.2\n"), "");
    EXPECT_EQ(map.LocalScale().x, 1);
    EXPECT_EQ(map.Find("Star_0")->LocalScale().x, 1);
}

TEST_F(WorldMap, OpensTheNextMapAfterAVictory) {
    GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);  // gifts are available now, and must wait
    BattleResult battle;
    battle.isVictory = true;
    for (battle.mapId = 0; battle.mapId < 5; ++battle.mapId) {
        SetStars(battle.mapId, 1);
        ScreenStack::Instance().OpenMain("UpgradeScene");  // takes the place of a battle
        EXPECT_EQ(Play("wait UpgradeScene\nrun 0.5\n"), "");
        ScreenStack::Instance().OpenMain(WorldMapParams{.lastBattle = battle});
        EXPECT_EQ(Play("run 2\nwait WorldMap\nrun 1\nwait SelectHeroScene 10\n"), "") << battle.mapId;
    }
}

TEST_F(WorldMap, AnnouncesAMilestoneOnceAlthoughTheNextMapCoversIt) {
    SetStars(0, 1);
    BattleResult battle;
    battle.isVictory = true, battle.mapId = 0;
    ScreenStack::Instance().OpenMain(WorldMapParams{.lastBattle = battle});
    EXPECT_EQ(Play("wait AchievementNotice\nwait SelectHeroScene 10\ngone AchievementNotice 3\n"), "");
}

TEST_F(WorldMap, DoesNotOpenTheNextMapOnceThePlayerScrolls) {
    for (int map = 0; map < 12; ++map) SetStars(map, 1);
    BattleResult battle;
    battle.isVictory = true, battle.mapId = 11;
    for (const std::string look : {"drag WorldMap/Scroll 250 0", "tap Left/More"}) {
        ScreenStack::Instance().OpenMain("UpgradeScene");  // takes the place of a battle
        ASSERT_EQ(Play("wait UpgradeScene\nrun 0.5\n"), "");
        ScreenStack::Instance().OpenMain(WorldMapParams{.lastBattle = battle});
        EXPECT_EQ(Play("wait WorldMap\nrun 1\n" + look + "\nrun 20\ngone SelectHeroScene 0\n"), "");
    }
}

// A popup that also has a button on the map opens only when nothing else leads the player on, and once a day.
TEST_F(WorldMap, DailyPopupsOpenOnlyWhenNothingElseDoes) {
    static int invited = 0;
    static bool isAsked = true;  // false for the following tests, since hooks cannot be removed
    const HubHooks::DailyPopup invitation(-9, "Something", [] { return isAsked && (++invited, true); });
    const auto after = [&](WorldMapParams visit) {
        invited = 0;
        if (ScreenStack::Instance().MainScreenName() == "WorldMap") ScreenStack::Instance().ReopenMain(visit);
        else ScreenStack::Instance().OpenMain(visit);
        EXPECT_EQ(Play("run 0.1\nwait WorldMap\nrun 4\n"), "");
        return invited;
    };
    SetStars(0, 1), SetStars(1, 1);
    BattleResult victory, defeat;
    victory.isVictory = true, victory.mapId = 1, defeat.mapId = 2;
    EXPECT_EQ(after({.lastBattle = victory}), 0) << "the next map follows";
    EXPECT_EQ(after({.lastBattle = defeat, .hasShownPopup = true}), 0) << "an offer has opened before";
    EXPECT_EQ(after({.lastBattle = defeat}), 1);
    EXPECT_EQ(after({}), 0) << "once a day";
    GameClock::deviceOffset += std::chrono::days(1);
    EXPECT_EQ(after({.nextBattle = MapSelection{2}}), 0) << "the battle is tried again after the phone has slept";
    EXPECT_EQ(after({.lastBattle = victory}), 1) << "and won";
    GameClock::deviceOffset -= std::chrono::days(1);
    isAsked = false;
}

TEST_F(WorldMap, OpensTheDailyGiftWhenTheServerAnswersLate) {
    for (int map = 0; map < 7; ++map) SetStars(map, 1);
    for (const bool isBusy : {true, false}) {
        EventSchedule::Reset(), GameClock::Reset();
        ScreenStack::Instance().OpenMain("UpgradeScene");
        ASSERT_EQ(Play("wait UpgradeScene\nrun 0.5\n"), "");
        Open();
        ASSERT_EQ(Play("wait Map_7\nrun 1\n" + std::string(isBusy ? "drag WorldMap/Scroll 250 0\n" : "")), "");
        GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
        EventSchedule::ReplaceWith("[]");
        ASSERT_EQ(Play("run 2\n"), "");
        EXPECT_EQ(ScreenStack::Instance().IsScreenOpen("DailyCheckInScene"), !isBusy);
    }
}

TEST_F(WorldMap, AnimatesNewStarsBeforeAnyPopup) {
    static int opened = 0;
    static bool isAsked = true;  // false for the following tests, since hooks cannot be removed
    const HubHooks::AutoPopup popup(-9, [] { return isAsked && (++opened, true); });
    opened = 0, isAsked = true;  // when the tests are repeated
    SetStars(0, 3), SetStars(1, 1);
    BattleResult again;
    again.isVictory = true, again.starsBefore = 1;
    ScreenStack::Instance().OpenMain(WorldMapParams{.lastBattle = again});
    EXPECT_EQ(Play("wait WorldMap\nrun 1.5\n"), "");
    EXPECT_EQ(opened, 0) << "the stars are still to land";
    EXPECT_EQ(Play("run 2\ngone SelectHeroScene\n"), "");
    EXPECT_EQ(opened, 1);
    isAsked = false;
}

// A gift code, for example, reloads the map. Here this happens while the player reads a hint.
TEST_F(WorldMap, OpensTheNextMapOnceDespiteAReload) {
    BattleResult battle;
    battle.isVictory = true;
    SetStars(0, 1);
    ScreenStack::Instance().OpenMain(WorldMapParams{.lastBattle = battle});
    ASSERT_EQ(Play("wait WorldMap\nrun 1\n"), "");
    auto& map = dynamic_cast<WorldMapController&>(*ScreenStack::Instance().Front());
    Node::Make("Hint", &map.GetNode());
    ASSERT_EQ(Play("run 2\n"), "");
    map.ReloadWorldMap();
    ASSERT_EQ(Play("run 10\nwait WorldMap/Hint 1\ngone WorldMap/Hint 10\nrun 1.5\ngone SelectHeroScene\n"), "")
        << "the player may be about to tap";
    ASSERT_EQ(Play("wait SelectHeroScene 3\nrun 0.5\nback\ngone SelectHeroScene 3\n"), "");
    EXPECT_EQ(Play("run 5\ngone SelectHeroScene\n"), "");
}

TEST_F(WorldMap, ShowsNewPlayersThreeButtons) {
    SetStars(0, 3);
    Open();
    ASSERT_EQ(Play("wait Map_1\nrun 1\n"), "");
    std::vector<Button*> buttons;
    ScreenStack::Instance().FindScreen("WorldMap")->GetNode().Find("Safe")->GetAll(buttons);
    EXPECT_EQ(std::ranges::count_if(buttons, &Button::IsActive), 3);
}

TEST_F(WorldMap, ShowsThePlayersCountryBesideHisName) {
    SetStars(0, 3), SetStars(1, 3);
    Profile<UserInfo>().country = "vi";  // the Virgin Islands; as a language code it means Vietnamese
    Open();
    ASSERT_EQ(Play("wait PlayerName\n"), "");
    const Node& map = ScreenStack::Instance().FindScreen("WorldMap")->GetNode();
    EXPECT_EQ(map.Find("PlayerName")->Parent()->Find("Flag")->Get<Image>()->sprite, "Countries/vi");
}

// Scripts still find the buttons of a folded side.
TEST_F(WorldMap, FoldsItsSideButtonsAfterATapElsewhere) {
    for (int map = 0; map < 7; ++map) SetStars(map, 1);
    Open();
    ASSERT_EQ(Play("wait Map_7\nrun 1\n"), "");
    for (const char* elsewhere : {"tap 640 130\n", "drag Map_6 -90 0\n", "tap Left/More\n", "back\n"}) {
        ASSERT_EQ(Play("tap Left/More\nrun 0.3\n"), "");
        EXPECT_TRUE(IsVisible("Left/Others"));
        ASSERT_EQ(Play(elsewhere + std::string("run 0.2\n")), "");
        EXPECT_FALSE(IsVisible("Left/Others")) << elsewhere;
    }
    EXPECT_EQ(Play("wait WorldMap/Vip\ntap WorldMap/Vip\nwait VipScene\nrun 0.5\nback\nrun 0.5\n"), "");
    EXPECT_FALSE(IsVisible("Right/Others"));
}

TEST_F(WorldMap, ShowsTheSideRoadsOnceAfterTheLastMap) {
    for (int map = 0; map < 40; ++map) SetStars(map, 1);
    Profile<TutorialData>().SetLastMapStoryShown(true);  // else the closing story would open first
    Profile<Progress>().GetHeroItem(0)->level = 2;       // a hint leads to the heroes
    Open();
    ASSERT_EQ(
        Play("wait NotifyRequirePopupScene\nrun 0.5\ntap NotifyRequirePopupScene/Close\ngone NotifyRequirePopupScene\n"
             "wait Side_0\nrun 0.5\n"),
        "");
    EXPECT_NE(Play("tap Map_0\n"), "") << "the map cannot be touched meanwhile";
    EXPECT_FALSE(IsVisible("Hint")) << "the player could not follow it";
    ASSERT_EQ(Play("wait NotifyRequirePopupScene 30\nrun 0.5\ntap NotifyRequirePopupScene/Close\n"
                   "gone NotifyRequirePopupScene\nrun 0.3\ntap Side_2\nwait NotifyPopupScene\n"),
              "");
    ScreenStack::Instance().ReopenMain();
    EXPECT_NE(Play("wait NotifyRequirePopupScene 2\n"), "") << "once";
    EXPECT_TRUE(IsVisible("Hint"));
    EXPECT_TRUE(IsVisible("Side_1"));
}

TEST_F(WorldMap, HidesAGiftButtonOnceItsGiftsAreTaken) {
    for (int map = 0; map < 7; ++map) SetStars(map, 1);
    GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
    Profile<AdsData>().RemoveAds();  // gifts come without videos
    for (const int step : {0, 1, 2}) Profile<DailyState>().ads.CountVideo(step);
    ScreenStack::Instance().OpenMain(WorldMapParams{.hasShownPopup = true});  // else the daily gift opens by itself
    ASSERT_EQ(Play("wait WorldMap/Videos\nrun 1\ntap WorldMap/Videos\nwait RewardVideoScene/Watch_2\nrun 0.5\n"
                   "tap RewardVideoScene/Watch_2\nwait RewardGiftPopupScene\nrun 1\nback\ngone RewardGiftPopupScene\n"
                   "back\ngone RewardVideoScene\n"),
              "");
    EXPECT_FALSE(ScreenStack::Instance().FindScreen("WorldMap")->GetNode().Find("Videos"));
}

// Their order on the map must not depend on the order in which the linker arranges the source files.
TEST_F(WorldMap, SortsButtonsOfTheSameOrderByName) {
    static bool isShown = true;  // false for the following tests, since hooks cannot be removed
    const auto shows = [] { return isShown; };
    const HubHooks::Button second(-8, HubHooks::RIGHT, "b", shows), first(-8, HubHooks::RIGHT, "a", shows),
        before(-9, HubHooks::RIGHT, "c", shows);
    std::vector<std::string> names = HubHooks::Buttons(HubHooks::RIGHT);
    isShown = false;
    names.resize(3);
    EXPECT_EQ(names, (std::vector<std::string>{"c", "a", "b"}));
}

TEST(HubHooks, RunInTheirOrderAndOpenOnePopup) {
    static std::string callLog;
    static bool isAsked = true;  // false for the following tests, since hooks cannot be removed
    const auto say = [](const char* word, bool answer) { return [=] { return isAsked && (callLog += word, answer); }; };
    const HubHooks::AutoPopup notNow(-6, say("d", true));
    const HubHooks::AutoPopup third(-7, say("c", true)), first(-9, say("a", false)), second(-8, [] {
        if (isAsked) callLog += "b", throw std::runtime_error("broken");
        return false;
    });
    Engine::onError = [](const std::string&) { callLog += "!"; };
    EXPECT_TRUE(HubHooks::OpenNextPopup());
    EXPECT_EQ(callLog, "ab!c") << "an exception in one does not stop the others";
    Engine::onError = nullptr;
    isAsked = false;
}
