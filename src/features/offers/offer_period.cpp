#include "offer_period.h"

#include "base/consumed_time.h"
#include "base/game_clock.h"

void OfferPeriod::RefreshData() {
    const GameClock& time = GameClock::Instance();
    if (time.IsSynced() && ConsumedTime::CorrectEnd(m_end, time.NowInSeconds(), MaxDuration())) SaveSoon();
}

int64_t OfferPeriod::SecondsLeft() const {
    const GameClock& time = GameClock::Instance();
    return time.IsSynced() ? std::max<int64_t>(m_end - time.NowInSeconds(), 0) : 0;
}
