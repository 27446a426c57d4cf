#include "features/trials/trial_heroes.h"
#include "../played_screens.h"
#include "base/game_clock.h"
#include "battle/battle.h"
#include "battle/rules/battle_rewards.h"
#include "design/units/hero_tables.h"
#include "design/units/trial_hero_data.h"
#include "hud/after_battle.h"
#include "player/ads_data.h"
#include "player/days/daily_state.h"
#include "player/money.h"
#include "screens/screen_stack.h"

class Trials : public PlayedScreens {
protected:
    Trials() { TrialHeroes::Instance(), Battle::Current().setup.mode = GameMode::HERO_TRIAL; }
    float GemsFromBattle(bool isVictory) {
        const float before = Profile<Money>().Gems();
        BattleResult battle;
        battle.isVictory = isVictory;
        BattleRewards::BeforeGrant.RaiseGuarded(battle);
        return Profile<Money>().Gems() - before;
    }
    DailyTrialHero& TrialData() { return Profile<DailyState>().trialHero; }
};

TEST_F(Trials, TheFirstVictoryOfADayPaysAndBringsTheNextTrial) {
    EXPECT_EQ(GemsFromBattle(false), 0);
    EXPECT_EQ(TrialData().day, 0);
    const float once = GemsFromBattle(true);
    EXPECT_GT(once, 0);
    EXPECT_EQ(TrialData().day, 1);
    EXPECT_EQ(GemsFromBattle(true), 0);
    Restart();
    EXPECT_EQ(TrialData().day, 1);
    EXPECT_FALSE(TrialHeroes::CanClaim());

    Profile<DailyState>().RefreshNewDay();
    TrialData().day = 13;
    Profile<AdsData>().hasWatchedTrialHeroAd = true;
    const auto last = TrialHeroes::GiftsOf(*TrialHeroes::Today());
    EXPECT_EQ(GemsFromBattle(true), 2 * float(last[0]->quantity));
    EXPECT_EQ(TrialData().day, 0);
}

TEST_F(Trials, TheScreenLeadsIntoTheBattleOnceADay) {
    ScreenStack::Instance().OpenMain("TrialHeroScene");
    EXPECT_EQ(Play("wait TrialHeroScene/Start\nrun 0.5\n"), "");
    GemsFromBattle(true);
    ScreenStack::Instance().ReopenMain();
    EXPECT_EQ(Play("wait TrialHeroScene/Next\nrun 0.5\n"), "");
    EXPECT_NE(Play("wait TrialHeroScene/Start 1\n"), "");
}

TEST_F(Trials, RewardsDoubledByAVideoWaitForTheVictory) {
    const float once = float(TrialHeroes::GiftsOf(*TrialHeroes::Today())[0]->quantity);
    Profile<AdsData>().hasWatchedTrialHeroAd = true;
    Profile<AdsData>().SaveSoon();
    EXPECT_EQ(GemsFromBattle(false), 0);
    Restart();
    GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
    ScreenStack::Instance().OpenMain("TrialHeroScene");
    ASSERT_EQ(Play("wait TrialHeroScene/Start\nrun 0.5\nexpect TodayGifts/Quantity " + std::to_string(int(2 * once)) +
                   "\ntap TrialHeroScene/Start\nwait GamePlay 20\nrun 1\n"),
              "");
    EXPECT_EQ(GemsFromBattle(true), 2 * once);
    Profile<DailyState>().RefreshNewDay();
    EXPECT_EQ(GemsFromBattle(true), float(TrialHeroes::GiftsOf(*Tables::trialHeroes[1])[0]->quantity));
    GameClock::Reset();
}

TEST_F(Trials, KeepTheirSetupWhenRestarted) {
    const BattleSetup chosen{.mapId = 3, .trialIndex = 1, .mode = GameMode::HERO_TRIAL, .heroes = {5}};
    ScreenStack::Instance().OpenMain(chosen);
    ASSERT_EQ(Play("wait GamePlay 20\nrun 1\n"), "");
    const Ref<Battle> first = &Battle::Current();
    AfterBattle::HandleAnswer(PopupAnswer::Replay);
    ASSERT_EQ(Play("run 3\nwait GamePlay 20\nrun 1\n"), "");
    EXPECT_FALSE(first);
    const BattleSetup& again = Battle::Current().setup;
    EXPECT_EQ(std::tie(again.mapId, again.trialIndex, again.mode, again.heroes),
              std::tie(chosen.mapId, chosen.trialIndex, chosen.mode, chosen.heroes));
}
