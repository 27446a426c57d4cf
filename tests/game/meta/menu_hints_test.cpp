#include "../played_screens.h"
#include "../touch_simulator.h"
#include "base/game_clock.h"
#include "base/launch_options.h"
#include "features/heroes/hero_scene_params.h"
#include "hud/world_map_params.h"
#include "player/money.h"
#include "screens/screen_stack.h"

#include <fstream>

// The hints lead from the world map to a hero's first skill point.
class FirstHints : public PlayedScreens {
protected:
    void FollowHintsToFirstSkill() {
        HeroItem& hero = *Profile<Progress>().GetHeroItem(0);
        Profile<Progress>().GetMap(0)->stars = 3;
        LocalStorage::Get().SetInt("tut_hero_offer", 1);  // else the hero's offer would come first
        hero.level = 2;
        ScreenStack::Instance().OpenMain("WorldMap");
        EXPECT_EQ(Play("wait WorldMap/Hint 5\nrun 0.5\ntap WorldMap/Hint/Words\nwait HeroScene/Hint 5\nrun 0.3\n"
                       "tap HeroScene/Hint/Words\nrun 0.3\ntap HeroScene/Hint/Words\nrun 0.3\n"),
                  "");
        EXPECT_EQ(hero.GetSkill(1)->level, 1);
        EXPECT_FALSE(TutorialData::CanShowHeroRoomTutorial());
    }
};

TEST_F(FirstHints, PointAtNoHeroThatCostsTooMuch) {
    FollowHintsToFirstSkill();
    EXPECT_EQ(Play("gone HeroScene/Hint\n"), "");
}

TEST_F(FirstHints, ShowHowToUnlockAHero) {
    for (const int map : {1, 2}) Profile<Progress>().GetMap(map)->stars = 3;
    Profile<Money>().SetGems(100);
    FollowHintsToFirstSkill();
    EXPECT_EQ(Play("tap HeroScene/Hint/Words\nrun 0.3\nexpect HeroScene/Hint/Words This is how heroes join your side.\n"
                   "tap HeroScene/Hint/Words\nrun 0.3\ngone HeroScene/Hint\ngone BuyHeroPopupScene\n"),
              "");
}

// A hint leads to a new hero, but the player spends the gems on a level of another one.
TEST_F(FirstHints, DisappearWhenAHeroBecomesTooExpensive) {
    Profile<Money>().SetGems(46);
    FollowHintsToFirstSkill();
    EXPECT_EQ(Play("wait HeroScene/Hint 0\ntap HeroScene/LevelUp\nrun 0.5\ngone HeroScene/Hint 0\n"), "");
}

TEST_F(FirstHints, ContinueAfterATapAnywhereOnTheButton) {
    for (const int map : {0, 1, 2}) Profile<Progress>().GetMap(map)->stars = 3;
    Profile<Money>().SetGems(100);
    Profile<Progress>().GetHeroItem(0)->level = 2;
    ScreenStack::Instance().OpenMain(HeroSceneParams{0});
    ASSERT_EQ(Play("wait HeroScene/Hint 3\nrun 0.3\ntap HeroScene/Skill_2\nrun 0.3\n"), "");
    const LayoutFrame train = Layout::FrameOf(*ScreenStack::Instance().Front()->GetNode().Find("Train"));
    TouchSimulator([this](float seconds) { program.RunFrame(seconds); }).Tap(train.ToScreen({train.high.x - 8, 0}));
    EXPECT_EQ(Play("run 0.3\nexpect PointsLeft 0\nexpect HeroScene/Hint/Words Wren would like to join you.\n"), "");
}

TEST_F(FirstHints, DisappearAtAHeroWhoCannotBeBoughtYet) {
    Profile<Money>().SetGems(100);
    FollowHintsToFirstSkill();
    EXPECT_EQ(Play("tap HeroScene/Hint/Words\nrun 0.3\nwait HeroScene/Hint 0\ntap HeroScene/Hero_7\nrun 0.3\n"
                   "gone HeroScene/Hint 0\n"),
              "");
}

// Bram is selected already, so a tap on Bram would remove him from the team.
TEST_F(FirstHints, DisappearWhenAnotherHeroIsSelected) {
    for (const int hero : {2, 3}) Profile<Progress>().GetHeroItem(hero)->SetUnlocked(true);
    Profile<Progress>().GetMap(0)->stars = 3;
    for (const char* hint : {"tut_hero_offer", "tut_hero_room"}) LocalStorage::Get().SetInt(hint, 1);
    ScreenStack::Instance().OpenMain("WorldMap");
    EXPECT_EQ(Play("wait Map_0 5\nrun 2\ntap Map_0\nwait SelectHeroScene/Hint 5\nrun 0.5\n"
                   "tap SelectHeroScene/Hero_0\nrun 0.2\nwait SelectHeroScene/Hint 0\ntap SelectHeroScene/Hero_0\n"
                   "run 0.2\ntap SelectHeroScene/Hero_3\nrun 0.2\ngone SelectHeroScene/Hint 0\nwait Slot_1/Taken 0\n"
                   "gone Slot_2/Taken 0\n"),
              "");
}

TEST_F(FirstHints, SuggestASecondHeroOnlyOnce) {
    Profile<Progress>().GetHeroItem(2)->SetUnlocked(true);
    Profile<Progress>().GetMap(0)->stars = 3;
    for (const char* hint : {"tut_hero_offer", "tut_hero_room"}) LocalStorage::Get().SetInt(hint, 1);
    ScreenStack::Instance().OpenMain("WorldMap");
    EXPECT_EQ(Play("wait Map_0 5\nrun 2\ntap Map_0\nwait SelectHeroScene/Hint 5\nrun 0.5\nback\n"
                   "gone SelectHeroScene 3\nrun 0.5\ntap Map_0\nwait SelectHeroScene 5\nrun 2\n"
                   "gone SelectHeroScene/Hint 0\n"),
              "");
}

// A tap that was meant to select the only hero has removed him from the team.
TEST_F(FirstHints, AppearWhenTheOnlyHeroWasRemoved) {
    Profile<Progress>().GetMap(0)->stars = 3;
    for (const char* hint : {"tut_hero_offer", "tut_hero_room"}) LocalStorage::Get().SetInt(hint, 1);
    ScreenStack::Instance().OpenMain("WorldMap");
    EXPECT_EQ(Play("wait Map_0 5\nrun 2\ntap Map_0\nwait SelectHeroScene 5\nrun 2\ngone SelectHeroScene/Hint 0\n"
                   "tap SelectHeroScene/Hero_0\ngone Slot_0/Taken 1\nwait SelectHeroScene/Hint 2\nrun 0.5\n"
                   "tap SelectHeroScene/Hint/Words\nwait Slot_0/Taken 1\nrun 2\ngone SelectHeroScene/Hint 0\n"),
              "");
}

// The daily gift must not open above a hint. It has a button of its own, and can wait.
TEST_F(FirstHints, AreNotCoveredByTheDailyGift) {
    for (int map = 0; map < 8; ++map) Profile<Progress>().GetMap(map)->stars = 3;
    Profile<Progress>().GetHeroItem(0)->level = 2;
    ScreenStack::Instance().OpenMain("WorldMap");
    ASSERT_EQ(Play("wait WorldMap/Hint 5\nrun 0.5\n"), "");
    GameClock::Instance().SetServerTime(GameClock::DeviceNow() + std::chrono::days(1), true);
    EXPECT_EQ(Play("run 2\nwait WorldMap/Hint 0\n"), "");
}

TEST_F(FirstHints, PassTapsOnToTheButton) {
    Profile<Money>().SetGems(100);
    FollowHintsToFirstSkill();
    EXPECT_EQ(Play("tap HeroScene/Hint/Words\nrun 0.5\ntap HeroScene/Hint\nwait BuyHeroPopupScene 1\n"), "");
}

TEST_F(FirstHints, WaitForAHeroWithSkillPoints) {
    Profile<Progress>().GetMap(0)->stars = 3;
    Profile<Progress>().GetHeroItem(0)->level = 2;
    ScreenStack::Instance().OpenMain(HeroSceneParams{7});
    EXPECT_EQ(Play("wait HeroScene\nrun 1\ngone HeroScene/Hint\n"), "");
    EXPECT_TRUE(TutorialData::CanShowHeroRoomTutorial());
    Profile<Progress>().GetHeroItem(7)->SetUnlocked(true);  // the hero has just joined
    EXPECT_EQ(Play("run 1\ngone HeroScene/Hint\ntap HeroScene/Hero_0\nwait HeroScene/Hint 1\n"), "");
}

// One of these heroes is still locked, and Wren has just joined and has no points.
TEST_F(FirstHints, AreHiddenAtHeroesWithoutSkillPoints) {
    Profile<Progress>().GetMap(0)->stars = 3;
    Profile<Progress>().GetHeroItem(0)->level = 2;
    Profile<Progress>().GetHeroItem(2)->SetUnlocked(true);
    ScreenStack::Instance().OpenMain(HeroSceneParams{0});
    EXPECT_EQ(Play("wait HeroScene/Hint 3\nrun 0.3\n"), "");
    for (const std::string other : {"Hero_7", "Hero_2", "Hero_7"})
        EXPECT_EQ(Play("tap HeroScene/" + other +
                       "\nrun 0.2\ngone HeroScene/Hint 0\ntap HeroScene/Skill_3\nrun 0.2\ngone HeroScene/Hint 0\n"
                       "tap HeroScene/Hero_0\nrun 0.2\nexpect HeroScene/Hint/Words Spend a point on it.\n"
                       "tap HeroScene/Skill_0\nrun 0.2\nexpect HeroScene/Hint/Words Choose a skill.\n"
                       "tap HeroScene/Skill_3\nrun 0.2\nexpect HeroScene/Hint/Words Spend a point on it.\n"),
                  "")
            << other;
}

TEST_F(FirstHints, AreGoneOnTheNextVisit) {
    Profile<Progress>().GetMap(0)->stars = 3;
    Profile<Progress>().GetHeroItem(0)->level = 2;
    ScreenStack::Instance().OpenMain("WorldMap");
    EXPECT_EQ(Play("wait WorldMap/Hint 5\nrun 0.5\ntap WorldMap/Hint\nwait HeroScene/Hint 5\nrun 0.5\nback\n"
                   "gone HeroScene 3\nrun 0.5\ntap WorldMap/Heroes\nwait HeroScene\nrun 0.5\ntap Train\nrun 0.3\n"
                   "expect PointsLeft 0\n"),
              "");
}

TEST_F(FirstHints, ContinueWhenAnotherSkillIsSelected) {
    HeroItem& hero = *Profile<Progress>().GetHeroItem(0);
    Profile<Progress>().GetMap(0)->stars = 3;
    hero.level = 2;
    ScreenStack::Instance().OpenMain(HeroSceneParams{0});
    EXPECT_EQ(Play("wait HeroScene/Hint 3\nrun 0.3\ntap HeroScene/Skill_2\nrun 0.3\n"
                   "expect HeroScene/Hint/Words Spend a point on it.\ntap HeroScene/Hint\nrun 0.3\n"
                   "gone HeroScene/Hint 0\n"),
              "");
    EXPECT_EQ(hero.GetSkill(2)->level, 1);
}

TEST_F(FirstHints, AppearAtMostTwiceWhenIgnored) {
    Profile<Progress>().GetMap(0)->stars = 3;
    Profile<Progress>().GetHeroItem(0)->level = 2;
    Profile<Money>().SetGems(0);
    for (int visit = 0; visit < 3; ++visit) {
        if (visit == 0) ScreenStack::Instance().OpenMain("WorldMap");
        else ScreenStack::Instance().ReopenMain();
        EXPECT_EQ(Play("run 0.5\n"), "");
        EXPECT_EQ(Play(visit < 2 ? "wait WorldMap/Hint 5\n" : "wait WorldMap\nrun 2\ngone WorldMap/Hint\n"), "")
            << visit;
    }
}

TEST_F(PlayedScreens, TheHeroOfTheFirstBattleIsOfferedOnceAffordable) {
    const std::string talk =
        "wait DialogPopupScene 3\nrun 0.6\ntap DialogPopupScene/Next\nrun 0.4\n"
        "tap DialogPopupScene/Next\ngone DialogPopupScene 3\n";
    BattleResult battle;
    battle.isVictory = true;
    Profile<Progress>().GetMap(0)->stars = 3;
    Profile<Money>().SetGems(44);
    ScreenStack::Instance().OpenMain(WorldMapParams{.lastBattle = battle});
    EXPECT_EQ(Play("wait SelectHeroScene 5\nrun 0.5\nback\ngone SelectHeroScene 3\n"), "") << "too few gems";
    Profile<Money>().SetGems(46);
    ScreenStack::Instance().ReopenMain();
    EXPECT_EQ(Play(talk + "wait BuyHeroPopupScene 3\nrun 0.5\ntap BuyHeroPopupScene/Buy\ngone BuyHeroPopupScene 3\n"
                          "wait RewardGiftPopupScene 3\n"),
              "")
        << "a popup shows the new hero";
    EXPECT_TRUE(Profile<Progress>().IsHeroUnlocked(2));
    EXPECT_EQ(Profile<Money>().Gems(), 1);
}

TEST_F(PlayedScreens, TheSkipButtonOfTheFirstLessonDoesNotFlicker) {
    std::ifstream file(TESTS "/scripts/first_evening.txt");
    std::string lesson(std::istreambuf_iterator<char>(file), {});
    lesson.resize(lesson.find("wait RewardPopupScene"));
    SetDrawingEnabled(program.renderer, false);
    LaunchOptions::Get().fast = true;  // waits until the map is painted
    ScreenStack::Instance().OpenMain("MainMenu");
    int frames = 0, fewest = 1000;  // how long the button stays
    const auto runFrame = [&](float seconds) {
        program.RunFrame(seconds);
        const Node* counters = World::Get().Root().Find("Counters");
        const Node* button = counters ? counters->Find("Skip") : nullptr;
        if (button && button->IsActive()) ++frames;
        else if (frames > 0) fewest = std::min(fewest, std::exchange(frames, 0));
    };
    std::istringstream in(lesson);
    std::ostringstream out;
    EXPECT_TRUE(ScriptRunner(runFrame, [](const std::string&) { return true; }).Run(in, out)) << out.str();
    EXPECT_GT(fewest, 3);
}

// The conversation opens once. The hint stays until the player follows it.
TEST_F(PlayedScreens, TheCupInvitationOpensOnce) {
    for (int map = 0; map <= 14; ++map) Profile<Progress>().GetMap(map)->stars = 1;
    LocalStorage::Get().SetInt("tut_hero_room", 1);
    for (const char* talk :
         {"wait DialogPopupScene 3\nrun 0.5\ntap DialogPopupScene/Next\nrun 0.4\ntap DialogPopupScene/Next\nrun "
          "0.4\ntap DialogPopupScene/Next\nrun 0.4\ntap DialogPopupScene/Next\ngone DialogPopupScene 3\n",
          ""}) {
        ScreenStack::Instance().OpenMain("WorldMap");
        EXPECT_EQ(Play(talk + std::string("wait WorldMap/Hint 5\nrun 0.3\ngone DialogPopupScene\n")), "");
    }
    EXPECT_EQ(Play("tap WorldMap/Hint/Words\nwait TournamentScene 5\n"), "");
}

TEST_F(PlayedScreens, TheCupHintDoesNotCoverTheNewMap) {
    for (int map = 0; map <= 14; ++map) Profile<Progress>().GetMap(map)->stars = 1;
    LocalStorage::Get().SetInt("tut_hero_room", 1), LocalStorage::Get().SetInt("tut_cup_talk", 1);
    ScreenStack::Instance().OpenMain(WorldMapParams{});
    EXPECT_EQ(Play("wait WorldMap/Hint 5\nrun 0.5\ntap Map_15\nwait SelectHeroScene 3\n"), "");
}
