#include "../played_screens.h"
#include "base/online/external_links.h"
#include "battle/rules/battle_rewards.h"
#include "features/rating/rating_moments.h"
#include "hud/battle_end.h"
#include "player/dust_and_ratings.h"
#include "screens/screen_stack.h"

// The question for a rating: when it comes, and what the answers do.
class Rating : public PlayedScreens {
protected:
    Rating() { BattleEnd::showRateGameScene = true; }
    ~Rating() override { BattleEnd::showRateGameScene = false; }
    void ShowResult(bool isVictory) {
        BattleResult battle;
        battle.isVictory = isVictory;
        battle.stars = 1;
        ScreenStack::Instance().PopUp(battle);
    }
};

TEST_F(Rating, IsAskedForOverAVictoryAndNeverAgainAfterANo) {
    ShowResult(false);
    EXPECT_EQ(Play("run 4\ngone RateGameScene\n"), "");
    ScreenStack::Instance().Close();
    ShowResult(true);
    EXPECT_EQ(Play("wait RateGameScene 5\nrun 0.5\ntap RateGameScene/Later\nrun 1\ngone RateGameScene\n"), "");
    EXPECT_FALSE(Profile<DustAndRatings>().IsRatingDisabled());
    EXPECT_FALSE(BattleEnd::showRateGameScene);

    ScreenStack::Instance().PopUp("RateGameScene");
    EXPECT_EQ(Play("run 0.5\ntap RateGameScene/No\nrun 1\ngone RateGameScene\n"), "");
    Restart();
    EXPECT_TRUE(Profile<DustAndRatings>().IsRatingDisabled());
    ScreenStack::Instance().PopUp("RateGameScene");
    EXPECT_EQ(Play("run 1\ngone RateGameScene\n"), "");
}

TEST_F(Rating, AYesLeadsToTheStoreAndNeedsNoBrowser) {
    ExternalLinks::SetStoreUrl("https://store.example/game");
    setenv("PATH", "", 1);
    ScreenStack::Instance().PopUp("RateGameScene");
    EXPECT_EQ(Play("wait RateGameScene\nrun 0.5\ntap RateGameScene/Yes\nwait NotifyRequirePopupScene\n"
                   "expect NotifyRequirePopupScene/Content https://store.example/game\ngone RateGameScene\n"),
              "");
    EXPECT_TRUE(Profile<DustAndRatings>().IsRatingDisabled());
    ExternalLinks::SetStoreUrl("");
}

// With a store, the question appears below the fourth victory in a row.
TEST_F(Rating, IsAskedForBelowTheFourthVictoryInARow) {
    BattleEnd::showRateGameScene = false;
    const auto finish = [](std::initializer_list<bool> results) {
        BattleResult battle;
        for (const bool isVictory : results) battle.isVictory = isVictory, BattleRewards::Granted.Raise(battle);
    };
    finish({true, true, true, true});
    EXPECT_FALSE(RatingMoments::TryAsk(RatingMoment::VICTORY)) << "no store";
    ExternalLinks::SetStoreUrl("https://store.example/game");
    finish({false, true, true, true});
    ShowResult(true);
    EXPECT_EQ(Play("run 1\ngone RewardPopupScene/Rating\n"), "");
    ScreenStack::Instance().Close();
    finish({true});
    ShowResult(true);
    EXPECT_EQ(Play("run 1\nwait RewardPopupScene/Rating\ntap Rating/No\ngone RewardPopupScene/Rating\n"), "");
    finish({true, true, true, true});
    EXPECT_FALSE(RatingMoments::TryAsk(RatingMoment::VICTORY)) << "not before tomorrow";
    ExternalLinks::SetStoreUrl("");
}
