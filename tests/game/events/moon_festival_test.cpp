#include "battle/battle.h"
#include "battle/rules/battle_rewards.h"
#include "event_fixture.h"
#include "features/events/moon_festival/moon_festival_data.h"
#include "player/days/day_rollover.h"
#include "player/money.h"
#include "player/runes/rune_events.h"
#include "screens/rising_text.h"
#include "screens/screen_stack.h"

class MoonFestival : public DuringEvent {
protected:
    MoonFestival() : DuringEvent(MoonFestivalData::TYPE) {}
    static MoonFestivalData& Data() { return Profile<MoonFestivalData>(); }
    static size_t CountBattleRewards(int map, GameMode mode = GameMode::CAMPAIGN) {
        Battle::Current().setup.mode = mode;
        BattleResult battle;
        battle.mapId = map;
        BattleRewards::BeforeGrant.Raise(battle);
        return battle.eventItems.size();
    }
};

TEST_F(MoonFestival, VictoriesOnMoonMapsBringAFewLanternsADay) {
    EXPECT_EQ(CountBattleRewards(19), 0u);
    EXPECT_EQ(CountBattleRewards(20), 1u);
    EXPECT_EQ(CountBattleRewards(3, GameMode::HERO_TRIAL), 1u);
    RuneEvents::Enhanced.Raise(RuneItem(), false);
    EXPECT_EQ(Data().lanterns, 2 + 2 + 1);
    EXPECT_EQ(RisingText::Instance().GetNode().Children().back()->Get<Text>()->ShownText(), "Paper lanterns x1")
        << "shown at once";
    for (int i = 0; i < 20; ++i) CountBattleRewards(20);
    EXPECT_EQ(Data().lanterns, 13) << "the last ones of a day may exceed the limit by one";
    DayRollover::Run();
    CountBattleRewards(20);
    EXPECT_EQ(Data().lanterns, 15);
}

// The first visit opens at the lanterns, though a free pack waits on another tab. The next visit opens at the pack.
TEST_F(MoonFestival, OpensAtTheLanternsOnTheFirstVisit) {
    const std::string rules = "wait NotifyRequireLargePopupScene\nrun 0.5\nback\ngone NotifyRequireLargePopupScene 5\n";
    ScreenStack::Instance().AddScreen("AutumnFestivalScene");
    EXPECT_EQ(Play(rules + "wait Light 0.1\n"), "");
    ScreenStack::Instance().ReopenMain();
    EXPECT_EQ(Play("run 0.5\ngone Light 0.1\n"), "");
}

TEST_F(MoonFestival, GivesAPresentForEveryFullRow) {
    Data().lanterns = 11;
    const float gems = Profile<Money>().Gems();
    ScreenStack::Instance().AddScreen("AutumnFestivalScene");
    const std::string light = "tap Light\nrun 0.6\n";
    const std::string rules = "wait NotifyRequireLargePopupScene\nrun 0.5\nback\ngone NotifyRequireLargePopupScene 5\n";
    ASSERT_EQ(Play(rules + light + light + light + light + "gone RewardGiftPopupScene\n" + light + closeReward +
                   "expect Purse/Number 1\nexpect Reached 5\n" + light + "tap Claim_0\n" + closeReward),
              "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 6 + 10);
    EXPECT_EQ(Data().mooncakes, 6);
    EXPECT_EQ(Data().CountLit(), 5);
    Restart();
    EXPECT_FALSE(Data().TakeMilestone(0)) << "taken";
}

TEST_F(MoonFestival, HasAFreePackEveryDay) {
    Data().MarkSeen();  // skips the rules
    ScreenStack::Instance().AddScreen("AutumnFestivalScene");
    ASSERT_EQ(Play("wait AutumnFestivalScene\nrun 0.5\ntap Tab_2\nrun 0.3\ntap Buy_0\n" + closeReward + "tap Buy_2\n" +
                   closeReward),
              "");
    EXPECT_EQ(Data().mooncakes, 2);
    const auto packs = MoonFestivalData::Packs();
    const auto canTake = [&](size_t pack) { return Data().packs.CanTake(*packs.at(pack)); };
    EXPECT_FALSE(canTake(0));
    EXPECT_NE(Play("expect Buy_0/Label Free\n"), "") << "a countdown to the next one";
    Announce("first", 3600);
    EXPECT_EQ(Play("run 0.5\nexpect Buy_0/Label Free\n"), "") << "the event ends before tomorrow";
    DayRollover::Run();
    EXPECT_TRUE(canTake(0));
    EXPECT_FALSE(canTake(2)) << "the rabbit's pack comes once";
}
