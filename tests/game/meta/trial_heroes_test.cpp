#include "features/trials/trial_heroes.h"
#include "../played_screens.h"
#include "battle/start_game_data.h"
#include "hud/battle_end.h"
#include "player/ads_data.h"
#include "player/days/daily.h"
#include "player/money.h"
#include "screens/screen_stack.h"

class Trials : public PlayedScreens {
protected:
    Trials() { TrialHeroes::Instance(), StartGameData::ChooseMode(GameMode::HERO_TRIAL); }
    ~Trials() override { StartGameData::Reset(); }
    float GemsOf(bool isVictory) {
        const float before = Profile<Money>().Gem();
        RewardGamePlayData battle;
        battle.isVictory = isVictory;
        BattleEnd::Rewarding.RaiseGuarded(battle);
        return Profile<Money>().Gem() - before;
    }
    DailyTrialHero& Round() { return Profile<Daily>().trialHero; }
};

TEST_F(Trials, TheFirstVictoryOfADayPaysAndMovesTheRoundOn) {
    EXPECT_EQ(GemsOf(false), 0);
    EXPECT_EQ(Round().day, 0);
    const float once = GemsOf(true);
    EXPECT_GT(once, 0);
    EXPECT_EQ(Round().day, 1);
    EXPECT_EQ(GemsOf(true), 0);
    Restart();
    EXPECT_EQ(Round().day, 1);
    EXPECT_FALSE(TrialHeroes::CanReceive());

    Profile<Daily>().RefreshNewDay();
    Round().day = 13;
    Profile<AdsData>().isWatchAdsTrialHero = true;
    const auto last = TrialHeroes::GiftsOf(*TrialHeroes::Today());
    EXPECT_EQ(GemsOf(true), 2 * float(last[0]->quantity));
    EXPECT_EQ(Round().day, 0);
}

TEST_F(Trials, TheScreenLeadsIntoTheBattleOnceADay) {
    ScreenStack::Instance().OpenMain("TrialHeroScene");
    EXPECT_EQ(Play("wait TrialHeroScene/Start\nrun 0.5\n"), "");
    GemsOf(true);
    ScreenStack::Instance().Reset(0);
    EXPECT_EQ(Play("wait TrialHeroScene/Next\nrun 0.5\n"), "");
    EXPECT_NE(Play("wait TrialHeroScene/Start 1\n"), "");
}
