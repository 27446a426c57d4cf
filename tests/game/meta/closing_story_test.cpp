#include "../../busy_threads.h"
#include "../played_screens.h"
#include "battle/battle.h"
#include "features/tutorial/walking_figure.h"
#include "features/worldmap/team_choice.h"
#include "hud/after_battle.h"
#include "player/heroes/hero_equipment.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "ui/rect.h"

// The story after the last map.
class ClosingStory : public PlayedScreens {
protected:
    ClosingStory() {
        for (int map = 0; map < 40; ++map) Profile<Progress>().GetMap(map)->stars = 1;
        Profile<Progress>().SetSideMapAnimationShown(1);
        Profile<TutorialData>().CompleteTournamentTutorial();
        Battle::Current().setup.mapId = 39;
    }
};

TEST_F(ClosingStory, OpensOnceAfterTheLastVictoryAndLeadsToTheWorldMap) {
    BattleResult battle;
    battle.isVictory = true;
    AfterBattle::HandleAnswer(PopupAnswer::Continue, &battle);
    std::string taps = "wait DialogEndGamePopupScene/Words 5\nrun 1\n";
    for (int line = 0; line < 11; ++line) taps += "tap DialogEndGamePopupScene/Next\nrun 0.1\n";
    EXPECT_EQ(Play(taps + "wait DialogEndGamePopupScene/Continue 30\nrun 0.3\ntap DialogEndGamePopupScene/Continue\n"
                          "wait WorldMap 5\ngone DialogEndGamePopupScene\n"),
              "");
    EXPECT_TRUE(Profile<TutorialData>().HasShownLastMapStory());
    AfterBattle::HandleAnswer(PopupAnswer::Continue, &battle);
    EXPECT_NE(Play("wait DialogEndGamePopupScene 2\n"), "");
}

// A player who fights again at once, or who left the game before the story began, sees it on the world map.
TEST_F(ClosingStory, OpensLaterIfItWasMissed) {
    BattleResult battle;
    battle.isVictory = true;
    AfterBattle::HandleAnswer(PopupAnswer::Replay, &battle);
    EXPECT_EQ(Play("wait SelectHeroScene 5\n"), "");
    ScreenStack::Instance().ReopenMain("WorldMap");
    EXPECT_EQ(Play("wait DialogEndGamePopupScene 5\nrun 0.8\nback\nrun 0.8\nback\n"
                   "gone DialogEndGamePopupScene 5\nwait WorldMap\n"),
              "");
    EXPECT_TRUE(Profile<TutorialData>().HasShownLastMapStory());
}

TEST_F(ClosingStory, OpensAgainIfTheGameWasLeftOnTheWayHome) {
    ScreenStack::Instance().OpenMain("WorldMap");
    ASSERT_EQ(Play("wait DialogEndGamePopupScene 5\nrun 0.8\nback\nrun 20\n"), "");
    ScreenStack::Instance().ReopenMain("WorldMap");
    EXPECT_EQ(Play("gone DialogEndGamePopupScene 5\nwait DialogEndGamePopupScene 5\n"), "");
}

TEST_F(ClosingStory, BringsTheHeroesHomeInTheirClothesAndLightsAllVillages) {
    for (HeroItem* hero : Profile<Progress>().GetHeroes()) hero->SetUnlocked(hero->id == 0 || hero->id == 9);
    Profile<HeroEquipment>().AddSkin(9, 1);
    Profile<HeroEquipment>().SelectSkin(9, 1);
    ScreenStack::Instance().OpenMain("WorldMap");
    ASSERT_EQ(Play("wait DialogEndGamePopupScene 5\nrun 0.8\nback\nwait DialogEndGamePopupScene/Continue 30\n"), "");
    EXPECT_TRUE(Profile<TutorialData>().HasShownLastMapStory()) << "players may leave the game now";
    const Node& scene = ScreenStack::Instance().Front()->GetNode();
    std::string figures;
    for (const Node* hero : scene.Find("Road")->Children()) figures += hero->Get<WalkingFigure>()->figure + " ";
    EXPECT_EQ(figures, "Figures/bram Figures/celandine_1 ");
    for (const Node* village : scene.Find("Villages")->Children())
        EXPECT_EQ(village->Find("Lit")->Get<Rect>()->alpha, 1) << village->name;
}

TEST_F(ClosingStory, CanBeSeenAgainAndSkipped) {
    Profile<TutorialData>().SetLastMapStoryShown(true);
    ScreenStack::Instance().OpenMain("WorldMap");
    ScreenStack::Instance().PopUp(TeamChoice{{.mapId = 39}, {}});
    const std::string skip = "run 0.8\ntap DialogEndGamePopupScene/Skip\n";
    EXPECT_EQ(Play("wait SelectHeroScene 5\nrun 0.5\ntap SelectHeroScene/Story\nwait DialogEndGamePopupScene\n" + skip +
                   skip + "gone DialogEndGamePopupScene 2\nwait SelectHeroScene\n"),
              "");
    EXPECT_EQ(World::Get().clock.pauseCount, 0);
}

// On a busy device, the King must not speak before his bedroom is visible.
TEST_F(ClosingStory, BeginsWhenItsPicturesAreLoaded) {
    BusyThreads threads;
    BackgroundJobs::isSynchronous = false;
    BattleResult battle;
    battle.isVictory = true;
    AfterBattle::HandleAnswer(PopupAnswer::Continue, &battle);
    const std::string king = "DialogEndGamePopupScene/Speaker_1";
    EXPECT_EQ(Play("wait DialogEndGamePopupScene\nrun 3\ngone " + king + " 0\n"), "");
    threads.Release();
    EXPECT_EQ(Play("wait " + king + " 1\n"), "");
    BackgroundJobs::Get().WaitForAll();
    BackgroundJobs::isSynchronous = true;
}

TEST_F(ClosingStory, EndsAfterAPopupAboveItIsClosed) {
    ScreenStack::Instance().OpenMain("WorldMap");
    ASSERT_EQ(Play("wait DialogEndGamePopupScene 5\nrun 0.8\nback\nrun 0.5\n"), "");
    Popups::ShowMessage("Your device is full.");
    EXPECT_EQ(Play("run 40\nwait NotifyRequireLargePopupScene 0\nback\ngone DialogEndGamePopupScene 5\n"), "");
}
