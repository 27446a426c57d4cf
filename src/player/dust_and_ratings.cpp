#include "dust_and_ratings.h"

#include "base/consumed_time.h"
#include "base/game_clock.h"
#include "profile.h"

void DustAndRatings::DisableRating() {
    m_ratingDisabled = 1;
    SaveNow();
}

bool DustAndRatings::CanAskForRating() const {
    const int64_t now = GameClock::Instance().NowInSeconds();
    return m_ratings < 1 && ConsumedTime::RemainingCooldown(m_nextRating, now, GameClock::DAY_SECONDS) == 0;
}
void DustAndRatings::PostponeRating() {
    m_nextRating = GameClock::Instance().NowInSeconds() + GameClock::DAY_SECONDS;
    SaveSoon();
}

void DustAndRatings::CountRating() {
    ++m_ratings;
    SaveSoon();
}

REGISTER_SECTION(DustAndRatings, .cloud = "2", .load = 145)
