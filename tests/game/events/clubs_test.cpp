#include "event_fixture.h"
#include "features/events/clubs/club_data.h"
#include "features/quests/unclaimed_gifts.h"
#include "player/money.h"
#include "screens/screen_stack.h"

class Clubs : public DuringEvent {
protected:
    Clubs() : DuringEvent(EventType(59)) {}
    static BreakfastClub& Club() { return Profile<BreakfastClub>(); }
    void Open() {
        ScreenStack::Instance().AddScreen("DailyCheckInScene");
        ASSERT_EQ(Play("wait DailyCheckInScene\nrun 0.5\ngone Tab_2\ntap Tab_1\nrun 0.3\n"), "");
    }
};

TEST_F(Clubs, GiveASmallGiftToEverybodyOnceADay) {
    const float gems = Profile<Money>().Gems();
    Open();
    ASSERT_EQ(Play("tap Breakfast/Free\n" + closeReward + "tap Breakfast/Free\nrun 0.5\ngone RewardGiftPopupScene\n"),
              "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 5);
    EXPECT_FALSE(Club().CanTakeFree());
    SkipDays(1);
    EXPECT_TRUE(Club().CanTakeFree());
    SkipDays(-1);
    EXPECT_FALSE(Club().CanTakeFree()) << "a clock that was set back";
}

TEST_F(Clubs, GiveNothingWhileTheyAreLocked) {
    SkipDays(20);
    EXPECT_FALSE(Profile<UnclaimedGifts>().Deliver());
}

TEST_F(Clubs, LeaveAnOpenScreenWhenTheyEnd) {
    Open();
    SkipDays(20);
    EventSchedule::changed.Raise();
    EXPECT_EQ(Play("run 0.5\ngone Tabs\ngone Breakfast\nwait Month\n"), "");
    Announce("second", kDay);
    EXPECT_EQ(Play("run 0.5\ntap Tab_1\nwait Breakfast\n"), "");
}

TEST_F(Clubs, ShowABadgeForTheDailyGiftBesideThem) {
    Open();
    EXPECT_EQ(Play("wait TodayNews\ntap Tab_0\nrun 0.3\ntap Month/Take\n" + closeReward + "gone TodayNews\n"), "");
    ScreenStack::Instance().ReopenMain();
    EXPECT_EQ(Play("run 0.5\nwait Breakfast/Free 0.1\n"), "") << "opens where something waits";
}

// Members who join late find the gifts of earlier days, and members who have paid get all seven.
TEST_F(Clubs, GiveMembersAGiftForEachDay) {
    SkipDays(2);
    const float gems = Profile<Money>().Gems(), crystals = Profile<Money>().Crystals();
    Open();
    const std::string asks = "tap Breakfast/Day_1\nwait RequirePopupSceneBattlePass\nrun 0.5\n";
    ASSERT_EQ(Play(asks + "tap Close\ngone RequirePopupSceneBattlePass 3\nwait Day_1/Lock\n"), "")
        << "the player may also say no";
    EXPECT_FALSE(Club().IsMember());
    ASSERT_EQ(Play(asks + "tap Ok\n" + closeReward + "gone Day_1/Lock\n"), "");
    EXPECT_TRUE(Club().IsMember());
    EXPECT_EQ(Club().CountUnclaimed(), 4) << "three days, and the small one";
    ASSERT_EQ(Play("tap Breakfast/Day_4\n" + closeDetails + "tap Breakfast/Join\n" + closeReward), "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 25);
    EXPECT_EQ(Profile<Money>().Crystals(), crystals + 25);
    Restart();
    SkipDays(1);
    EXPECT_TRUE(Club().IsMember());
    EXPECT_EQ(Club().CountUnclaimed(), 2);
    SkipDays(9);
    EXPECT_TRUE(Profile<UnclaimedGifts>().Deliver());
    EXPECT_EQ(Profile<Money>().Gems(), gems + 25 + 40 + 5) << "all gifts not taken by the end, the small one too";
    Announce("second", kDay);
    EXPECT_FALSE(Club().IsMember()) << "a membership is for one run of the club";
}
