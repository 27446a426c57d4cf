#include "offer_span.h"

#include "base/game_clock.h"
#include "base/lived_time.h"

void OfferSpan::RefreshData() {
    const GameClock& time = GameClock::Instance();
    if (time.IsSyncedTimeWithServer() && LivedTime::BringBack(m_end, time.NowInSeconds(), Longest())) SaveSoon();
}

int64_t OfferSpan::SecondsLeft() const {
    const GameClock& time = GameClock::Instance();
    return time.IsSyncedTimeWithServer() ? std::max<int64_t>(m_end - time.NowInSeconds(), 0) : 0;
}
