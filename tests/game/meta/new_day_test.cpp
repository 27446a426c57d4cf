#include "../profile/profile_fixture.h"
#include "base/game_clock.h"
#include "player/ads_data.h"

using namespace std::chrono;

// A player's days, each of them another start of the program.
class NewDay : public Profiles {
protected:
    ~NewDay() override { GameClock::Reset(), GameClock::deviceIsAhead = {}; }
    void Begin(DateTime time) {
        GameClock::Reset();
        GameClock::deviceIsAhead += time - GameClock::DeviceNow();
        Restart();
        PlayerProfile::Instance().RefreshData();  // before the server has answered
        GameClock::Instance().Setup(time, true);
        PlayerProfile::Instance().RefreshData();
    }
    static int Videos() { return Profile<AdsData>().GetCurrAdsInDay(AdsPlacementType::QUEST); }
    const DateTime midnight = sys_days(2027y / 12 / 31);
};

// What he had was not stored with the day itself: its limits never ended.
TEST_F(NewDay, ComesForWhomHasTakenNothingOfTheLast) {
    Begin(midnight - 4h);
    Profile<AdsData>().CountAds(AdsPlacementType::QUEST);
    Begin(midnight - 1s);
    EXPECT_EQ(Videos(), 1);
    Begin(midnight);
    EXPECT_EQ(Videos(), 0);
    EXPECT_TRUE(Profile<Daily>().IsCanReceiveMiniCard());
}

TEST_F(NewDay, ComesOnceForWhomHasBegunAtMidnight) {
    for (int day = 0; day < 3; ++day) {
        Begin(midnight + days(day));
        EXPECT_EQ(Profile<AdsData>().Days(), day);
        EXPECT_EQ(Videos(), 0);
        Profile<AdsData>().CountAds(AdsPlacementType::QUEST);
        Begin(midnight + days(day) + 1s);
        EXPECT_EQ(Videos(), 1);
    }
}

// An empty battery leaves the device somewhere before all that he has lived. Back in the present he goes on.
TEST_F(NewDay, IsNotBroughtAgainByAClockThatHasLostItsDate) {
    Begin(midnight - 30h);
    Begin(midnight + 8h);
    Profile<AdsData>().CountAds(AdsPlacementType::QUEST);
    Profile<Daily>().fortune.isFreeSpinUsed = true, Profile<Daily>().SaveSoon();
    for (int i = 0; i < 2; ++i) {
        Begin(DateTime(1h));
        Begin(midnight + 9h);
        EXPECT_EQ(Videos(), 1);
        EXPECT_TRUE(Profile<Daily>().fortune.isFreeSpinUsed);
    }
    Begin(midnight + 24h);
    EXPECT_FALSE(Profile<Daily>().fortune.isFreeSpinUsed);
}
