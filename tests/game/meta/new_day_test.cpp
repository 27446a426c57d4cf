#include "../profile/profile_fixture.h"
#include "base/game_clock.h"
#include "player/ads_data.h"

using namespace std::chrono;

// A player's days. Each begins with a new start of the program.
class NewDay : public Profiles {
protected:
    ~NewDay() override { GameClock::Reset(), GameClock::deviceOffset = {}; }
    void StartDay(DateTime time) {
        GameClock::Reset();
        GameClock::deviceOffset += time - GameClock::DeviceNow();
        Restart();
        PlayerProfile::Instance().RefreshData();  // before the server has answered
        GameClock::Instance().SetServerTime(time, true);
        PlayerProfile::Instance().RefreshData();
    }
    static int QuestVideosToday() { return Profile<AdsData>().WatchedToday(AdsPlacementType::QUEST); }
    const DateTime midnight = sys_days(2027y / 12 / 31);
};

// The limits of a day must end even if the player has collected nothing on it.
TEST_F(NewDay, ResetsLimitsEvenIfNothingWasCollected) {
    StartDay(midnight - 4h);
    Profile<AdsData>().CountVideo(AdsPlacementType::QUEST);
    StartDay(midnight - 1s);
    EXPECT_EQ(QuestVideosToday(), 1);
    StartDay(midnight);
    EXPECT_EQ(QuestVideosToday(), 0);
    EXPECT_TRUE(Profile<DailyState>().CanReceiveMiniCard());
}

TEST_F(NewDay, BeginsOnceForPlayersWhoStartAtMidnight) {
    for (int day = 0; day < 3; ++day) {
        StartDay(midnight + days(day));
        EXPECT_EQ(Profile<AdsData>().DaysPlayed(), day);
        EXPECT_EQ(QuestVideosToday(), 0);
        Profile<AdsData>().CountVideo(AdsPlacementType::QUEST);
        StartDay(midnight + days(day) + 1s);
        EXPECT_EQ(QuestVideosToday(), 1);
    }
}

// After an empty battery a device may show a date long ago. When the date is right again, the day must go on.
TEST_F(NewDay, DoesNotBeginAgainAfterAWrongDate) {
    StartDay(midnight - 30h);
    StartDay(midnight + 8h);
    Profile<AdsData>().CountVideo(AdsPlacementType::QUEST);
    Profile<DailyState>().fortune.isFreeSpinUsed = true, Profile<DailyState>().SaveSoon();
    for (int i = 0; i < 2; ++i) {
        StartDay(DateTime(1h));
        StartDay(midnight + 9h);
        EXPECT_EQ(QuestVideosToday(), 1);
        EXPECT_TRUE(Profile<DailyState>().fortune.isFreeSpinUsed);
    }
    StartDay(midnight + 24h);
    EXPECT_FALSE(Profile<DailyState>().fortune.isFreeSpinUsed);
}
