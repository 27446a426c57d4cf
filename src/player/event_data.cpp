#include "event_data.h"

#include "base/game_clock.h"
#include "base/lived_time.h"
#include "profile.h"

void EventData::SetDisableShowRating() {
    m_disableShowRating = 1;
    SaveData();
}

bool EventData::CanAskForRating() const {
    const int64_t now = GameClock::Instance().NowInSeconds();
    return m_ratings < 1 && LivedTime::PauseLeft(m_nextRating, now, GameClock::DAY_SECONDS) == 0;
}
void EventData::PutOffRating() {
    m_nextRating = GameClock::Instance().NowInSeconds() + GameClock::DAY_SECONDS;
    SaveSoon();
}

REGISTER_SECTION(EventData, .cloud = "2", .load = 145)
