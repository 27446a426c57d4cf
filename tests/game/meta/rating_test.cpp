#include "../played_screens.h"
#include "hud/battle_end.h"
#include "player/event_data.h"
#include "screens/ss_scene_manager.h"

// The question for a rating: when it comes, and what the answers do.
class Rating : public PlayedScreens {
protected:
    Rating() { BattleEnd::showRateGameScene = true; }
    ~Rating() override { BattleEnd::showRateGameScene = false; }
    void ShowResult(bool isVictory) {
        RewardGamePlayData battle;
        battle.isVictory = isVictory;
        battle.numberStar = 1;
        SSSceneManager::Instance().PopUp("RewardPopupScene", battle);
    }
};

TEST_F(Rating, IsAskedForOverAVictoryAndNeverAgainAfterANo) {
    ShowResult(false);
    EXPECT_EQ(Play("run 4\ngone RateGameScene\n"), "");
    SSSceneManager::Instance().Close();
    ShowResult(true);
    EXPECT_EQ(Play("wait RateGameScene 5\nrun 0.5\ntap RateGameScene/Later\nrun 1\ngone RateGameScene\n"), "");
    EXPECT_FALSE(Profile<EventData>().DisableShowRating());
    EXPECT_FALSE(BattleEnd::showRateGameScene);

    SSSceneManager::Instance().PopUp("RateGameScene");
    EXPECT_EQ(Play("run 0.5\ntap RateGameScene/No\nrun 1\ngone RateGameScene\n"), "");
    Restart();
    EXPECT_TRUE(Profile<EventData>().DisableShowRating());
    SSSceneManager::Instance().PopUp("RateGameScene");
    EXPECT_EQ(Play("run 1\ngone RateGameScene\n"), "");
}
