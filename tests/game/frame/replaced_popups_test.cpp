#include "../played_screens.h"
#include "../videos/instant_videos.h"
#include "base/launch_options.h"
#include "base/local_storage.h"
#include "battle/battle.h"
#include "battle/battle_result.h"
#include "battle/rules/battle_rewards.h"
#include "features/cup/cup_result.h"
#include "features/offers/auto_offer_limiter.h"
#include "player/progress.h"
#include "player/tutorial_data.h"
#include "screens/screen_stack.h"

// Popups whose answer opens a new main screen stay until that screen replaces them. What lies below them must never be
// in front meanwhile, or the player would think that the answer was ignored.
class ReplacedPopups : public PlayedScreens {
protected:
    ReplacedPopups() {
        Profile<TutorialData>().CompleteTournamentTutorial();  // else its invitation would open first
        Profile<TutorialData>().SkipMap(0);
        LocalStorage::Get().SetInt("tut_hero_offer", 1);
        LocalStorage::Get().SetInt("tut_hero_select", 1);
        SetDrawingEnabled(program.renderer, false);
        LaunchOptions::Get().fast = true;  // loads battles in a fixed number of frames
    }
    // Plays a script and returns the names of the screens that were in front, in this order.
    std::string FrontsDuring(const std::string& script) {
        std::string fronts, last;
        const auto frame = [&](float seconds) {
            program.RunFrame(seconds);
            const Screen* front = ScreenStack::Instance().Front();
            if (front && front->GetNode().name != last) fronts += (last = front->GetNode().name) + " ";
        };
        std::istringstream in(script);
        std::ostringstream errors;
        ScriptRunner(frame, [](const std::string&) { return true; }).Run(in, errors);
        return fronts + errors.str();
    }
};

TEST_F(ReplacedPopups, LeadToABattleAndBack) {
    const std::string start = "tap SelectHeroScene/Start\nwait GamePlay 20\n";
    const std::string pause = "gone LoadingBar 20\nrun 1\ntap Pause\nwait PausePopupScene\nrun 0.5\n";
    const std::string question = "wait RequirePopupScene\nrun 0.5\n", yes = "tap RequirePopupScene/Yes\n";
    ScreenStack::Instance().OpenMain("WorldMap");
    ASSERT_EQ(Play("wait Map_0\nrun 0.5\ntap Map_0\nwait SelectHeroScene\nrun 0.5\n"), "");
    EXPECT_EQ(FrontsDuring(start), "SelectHeroScene GamePlay ");

    ASSERT_EQ(Play(pause + "tap PausePopupScene/Replay\n" + question), "");
    EXPECT_EQ(FrontsDuring(yes + "wait SelectHeroScene 9\n"), "RequirePopupScene SelectHeroScene ");

    ASSERT_EQ(Play("run 0.5\n" + start + pause + "tap PausePopupScene/Quit\n" + question), "");
    EXPECT_EQ(FrontsDuring(yes + "wait WorldMap 9\n"), "RequirePopupScene WorldMap ");
}

TEST_F(ReplacedPopups, ShowTheResultOfTheCupAndTheLastStory) {
    ScreenStack& screens = ScreenStack::Instance();
    const BattleSetup lastBattle{.mapId = 39};
    screens.OpenMain(lastBattle);
    screens.PopUp(CupResult{});
    ASSERT_EQ(Play("wait TournamentResultScene 20\nrun 1\n"), "");
    EXPECT_EQ(FrontsDuring("tap TournamentResultScene/Continue\nwait WorldMap 9\n"), "TournamentResultScene WorldMap ");

    screens.OpenMain(lastBattle);
    ASSERT_EQ(Play("wait GamePlay 20\ngone LoadingBar 20\nrun 1\n"), "");
    Profile<Progress>().GetMap(39)->stars = 1;
    screens.PopUp(BattleResult{.isVictory = true, .mapId = 39});
    ASSERT_EQ(Play("wait RewardPopupScene 9\nrun 3\n"), "");
    EXPECT_EQ(FrontsDuring("tap RewardPopupScene/Continue\nwait DialogEndGamePopupScene\n"),
              "RewardPopupScene DialogEndGamePopupScene ");
}

// The offer lies on the result, and the battlefield is not seen before or after it. An impatient player, who does not
// wait for the gems to be counted and presses the back key in between, changes nothing.
TEST_F(ReplacedPopups, KeepTheResultBelowAnOffer) {
    ScreenStack& screens = ScreenStack::Instance();
    const int map = 7;  // its first victory brings an offer
    AdService::current = std::make_unique<InstantVideos>();
    const std::string closeOffer = "wait RequirePopupScene\nrun 0.5\ntap RequirePopupScene/Yes\n";
    const struct {
        std::string pause, button, meanwhile, next;
    } players[] = {{"run 3\n", "Continue", "", "WorldMap "}, {"run 0.4\n", "Replay", "back\n", "SelectHeroScene "}};
    for (const auto& player : players) {
        LocalStorage::Get().SetInt(AutoOfferLimiter::kPlayTimeKey, 1800);
        LocalStorage::Get().SetInt("unasked_offer", 0);  // none today
        screens.OpenMain(BattleSetup{.mapId = map});
        ASSERT_EQ(Play("wait GamePlay 20\ngone LoadingBar 20\nrun 1\n"), "");
        BattleResult victory{.isVictory = true, .mapId = map};
        BattleRewards::BeforeGrant.Raise(victory);
        screens.PopUp(victory);
        ASSERT_EQ(Play("wait RewardPopupScene 9\n" + player.pause), "");
        EXPECT_EQ(
            FrontsDuring("tap RewardPopupScene/" + player.button + "\nwait WinningOfferScene\nrun 0.5\nback\n" +
                         closeOffer + player.meanwhile + "wait " + player.next + "9\n"),
            "RewardPopupScene WinningOfferScene RequirePopupScene WinningOfferScene RewardPopupScene " + player.next);
    }
    AdService::current.reset();
}
