#include "features/trials/trial_heroes.h"
#include "../played_screens.h"
#include "base/game_clock.h"
#include "battle/battle.h"
#include "battle/conduct/spoils.h"
#include "design/units/hero_tables.h"
#include "design/units/trial_hero_data.h"
#include "hud/after_battle.h"
#include "player/ads_data.h"
#include "player/days/daily.h"
#include "player/money.h"
#include "screens/screen_stack.h"

class Trials : public PlayedScreens {
protected:
    Trials() { TrialHeroes::Instance(), Battle::Now().setup.mode = GameMode::HERO_TRIAL; }
    float GemsOf(bool isVictory) {
        const float before = Profile<Money>().Gem();
        BattleResult battle;
        battle.isVictory = isVictory;
        Spoils::Rewarding.RaiseGuarded(battle);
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
    ScreenStack::Instance().Reset();
    EXPECT_EQ(Play("wait TrialHeroScene/Next\nrun 0.5\n"), "");
    EXPECT_NE(Play("wait TrialHeroScene/Start 1\n"), "");
}

TEST_F(Trials, WhatAVideoHasDoubledWaitsForTheVictory) {
    const float once = float(TrialHeroes::GiftsOf(*TrialHeroes::Today())[0]->quantity);
    Profile<AdsData>().isWatchAdsTrialHero = true;
    Profile<AdsData>().SaveSoon();
    EXPECT_EQ(GemsOf(false), 0);
    Restart();
    GameClock::Instance().Setup(GameClock::Instance().Now(), true);
    ScreenStack::Instance().OpenMain("TrialHeroScene");
    ASSERT_EQ(Play("wait TrialHeroScene/Start\nrun 0.5\nexpect TodayGifts/Quantity " + std::to_string(int(2 * once)) +
                   "\ntap TrialHeroScene/Start\nwait GamePlay 20\nrun 1\n"),
              "");
    EXPECT_EQ(GemsOf(true), 2 * once);
    Profile<Daily>().RefreshNewDay();
    EXPECT_EQ(GemsOf(true), float(TrialHeroes::GiftsOf(*Tables::trials[1])[0]->quantity));
    GameClock::Reset();
}

TEST_F(Trials, AreTheSameBattleWhenThePlayerTriesAgain) {
    const BattleSetup chosen{.map = 3, .trialWaves = 1, .mode = GameMode::HERO_TRIAL, .heroes = {5}};
    ScreenStack::Instance().OpenMain(chosen);
    ASSERT_EQ(Play("wait GamePlay 20\nrun 1\n"), "");
    const Ref<Battle> first = &Battle::Now();
    AfterBattle::GoOn(PopupCallbackType::Replay);
    ASSERT_EQ(Play("run 3\nwait GamePlay 20\nrun 1\n"), "");
    EXPECT_FALSE(first);
    const BattleSetup& again = Battle::Now().setup;
    EXPECT_EQ(std::tie(again.map, again.trialWaves, again.mode, again.heroes),
              std::tie(chosen.map, chosen.trialWaves, chosen.mode, chosen.heroes));
}
