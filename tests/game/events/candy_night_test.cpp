#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/rules/battle_rewards.h"
#include "event_fixture.h"
#include "features/events/candy_night/candy_night_data.h"
#include "player/days/day_rollover.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/shop/purchases.h"
#include "screens/screen_stack.h"

class CandyNight : public DuringEvent {
protected:
    CandyNight() : DuringEvent(CandyNightData::CONFIG.event) {}
    static CandyNightData& Data() { return Profile<CandyNightData>(); }
    static int WinBattle(int map, int stars) {
        BattleResult battle;
        battle.isVictory = stars > 0, battle.mapId = map, battle.stars = stars;
        BattleRewards::BeforeGrant.Raise(battle);
        return battle.eventItems.empty() ? 0 : battle.eventItems[0]->quantity;
    }
    const std::string waitForScreen = "wait NewHalloweenScene\nrun 0.5\n";
};

TEST_F(CandyNight, BringsCandyForTheFirstVictoriesOfADay) {
    EXPECT_EQ(WinBattle(0, 0), 0) << "lost";
    Battle::Current().setup.mode = GameMode::HERO_TRIAL;
    EXPECT_EQ(WinBattle(0, 3), 0);
    Battle::Current().setup.mode = GameMode::CHALLENGE;
    EXPECT_EQ(WinBattle(39, 9), 11);
    Battle::Current().setup.mode = GameMode::CAMPAIGN;
    EXPECT_EQ(WinBattle(0, 1), 1);
    for (int i = 0; i < 3; ++i) EXPECT_EQ(WinBattle(0, 3), 4);
    EXPECT_EQ(WinBattle(0, 3), 0) << "the sixth of the day";
    DayRollover::Run();
    EXPECT_EQ(WinBattle(0, 3), 4);
    EXPECT_EQ(Data().balance, 0) << "it waits to be collected";
    EXPECT_EQ(Data().CollectTokens().quantity, 28);
    EXPECT_EQ(Data().balance, 28);

    WinBattle(0, 3);
    Announce("second", 60);
    EXPECT_EQ(Data().balance, 0);
    EXPECT_EQ(Data().earnings.Uncollected(), 4) << "what was never collected";
    BattleEvents::StartGame.Raise();
    EventSchedule::ReplaceWith("[]");
    EXPECT_EQ(WinBattle(0, 3), 4) << "the battle began in time";
    BattleEvents::StartGame.Raise();
    EXPECT_EQ(WinBattle(0, 3), 0);
}

TEST_F(CandyNight, GivesNoCandyTwiceAfterAWrongDate) {
    WinBattle(0, 3);
    Announce("a wrong date", kDay);
    EXPECT_EQ(Data().CollectTokens().quantity, 4);
    WinBattle(0, 1);
    Announce("first", kDay);
    EXPECT_EQ(Data().earnings.Uncollected(), 1) << "only what was never collected";
}

TEST_F(CandyNight, ExchangesCandyFloorByFloor) {
    WinBattle(0, 3), WinBattle(0, 3);
    ScreenStack::Instance().AddScreen("NewHalloweenScene");
    ASSERT_EQ(Play(waitForScreen + "tap Claim_0\n" + closeReward + "expect Purse/Token/Number 8\ntap Tab_1\nrun 0.3\n"),
              "");
    EXPECT_EQ(Play("tap Exchange_3\nrun 0.5\ngone RequireBuyItemScene\n"), "") << "the second floor is locked";
    const float gems = Profile<Money>().Gems();
    const std::string swap = "wait RequireBuyItemScene\nrun 0.5\ntap RequireBuyItemScene/Ok\n" + closeReward;
    ASSERT_EQ(Play("tap Exchange_0\n" + swap +
                   "expect Purse/Token/Number 4\nexpect Exchange_0/Left Left: 3\ntap Exchange_3\nrun 0.5\n"
                   "gone RequireBuyItemScene\n"),
              "")
        << "too little candy for it";
    EXPECT_EQ(Profile<Money>().Gems(), gems + 5);
    EXPECT_EQ(Data().balance, 4);
    Restart();
    EXPECT_TRUE(Data().tower.IsOpen(1));
    EXPECT_FALSE(Data().tower.IsOpen(2));
    EXPECT_EQ(Data().tower.CountExchanged(0, 0), 1);
}

TEST_F(CandyNight, GivesOnePackADayAndSellsOthers) {
    const auto packs = Data().Packs();
    EXPECT_EQ(Data().CountFreePacks(), 1);
    ScreenStack::Instance().AddScreen("NewHalloweenScene");
    const float gems = Profile<Money>().Gems();
    ASSERT_EQ(Play(waitForScreen + "tap Tab_2\nrun 0.3\ntap Buy_0\n" + closeReward + "tap Buy_2\n" + closeReward), "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 4 + 70);
    EXPECT_EQ(Data().CountFreePacks(), 0);
    EXPECT_FALSE(Purchases::CanBuy(*packs[2]));
    EXPECT_TRUE(Purchases::CanBuy(*packs[3]));
    DayRollover::Run();
    EXPECT_EQ(Data().CountFreePacks(), 1);
    EXPECT_TRUE(Purchases::CanBuy(*packs[2]));
    EventSchedule::ReplaceWith("[]");
    EXPECT_FALSE(Purchases::CanBuy(*packs[2]));
}
