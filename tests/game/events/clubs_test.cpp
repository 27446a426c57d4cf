#include "event_fixture.h"
#include "features/events/clubs/club_data.h"
#include "features/quests/kept_gifts.h"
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
    const float gems = Profile<Money>().Gem();
    Open();
    ASSERT_EQ(Play("tap Breakfast/Free\n" + close + "tap Breakfast/Free\nrun 0.5\ngone RewardGiftPopupScene\n"), "");
    EXPECT_EQ(Profile<Money>().Gem(), gems + 5);
    EXPECT_FALSE(Club().CanTakeFree());
    Pass(1);
    EXPECT_TRUE(Club().CanTakeFree());
    Pass(-1);
    EXPECT_FALSE(Club().CanTakeFree()) << "a clock that was set back";
}

TEST_F(Clubs, LeaveNoGiftToANewcomerWhoHasNeverSeenThem) {
    Pass(20);
    EXPECT_FALSE(Profile<KeptGifts>().Give());
}

TEST_F(Clubs, GoFromAnOpenScreenWithTheirLastDay) {
    Open();
    Pass(20);
    EventList::changed.Raise();
    EXPECT_EQ(Play("run 0.5\ngone Tabs\ngone Breakfast\nwait Month\n"), "");
    Announce("second", kDay);
    EXPECT_EQ(Play("run 0.5\ntap Tab_1\nwait Breakfast\n"), "");
}

TEST_F(Clubs, StandBesideADailyGiftThatShowsWhetherItWaits) {
    Open();
    EXPECT_EQ(Play("wait TodayNews\ntap Tab_0\nrun 0.3\ntap Month/Take\n" + close + "gone TodayNews\n"), "");
    ScreenStack::Instance().Reset();
    EXPECT_EQ(Play("run 0.5\nwait Breakfast/Free 0.1\n"), "") << "opens where something waits";
}

// Whoever joins late finds the gifts of the days before, and whoever has paid gets all seven.
TEST_F(Clubs, GiveMembersAGiftForEachDay) {
    Pass(2);
    const float gems = Profile<Money>().Gem(), crystals = Profile<Money>().Crystal();
    Open();
    const std::string asks = "tap Breakfast/Day_1\nwait RequirePopupSceneBattlePass\nrun 0.5\n";
    ASSERT_EQ(Play(asks + "tap Close\ngone RequirePopupSceneBattlePass 3\n"), "") << "one may also say no";
    EXPECT_FALSE(Club().IsMember());
    ASSERT_EQ(Play(asks + "tap Ok\n" + close), "");
    EXPECT_TRUE(Club().IsMember());
    EXPECT_EQ(Club().CountWaiting(), 4) << "three days, and the small one";
    ASSERT_EQ(Play("tap Breakfast/Day_4\n" + explains + "tap Breakfast/Join\n" + close), "");
    EXPECT_EQ(Profile<Money>().Gem(), gems + 25);
    EXPECT_EQ(Profile<Money>().Crystal(), crystals + 25);
    Restart();
    Pass(1);
    EXPECT_TRUE(Club().IsMember());
    EXPECT_EQ(Club().CountWaiting(), 2);
    Pass(9);
    EXPECT_TRUE(Profile<KeptGifts>().Give());
    EXPECT_EQ(Profile<Money>().Gem(), gems + 25 + 40 + 5) << "what he had not taken by the end, the small one too";
    Announce("second", kDay);
    EXPECT_FALSE(Club().IsMember()) << "each run of the club anew";
}
