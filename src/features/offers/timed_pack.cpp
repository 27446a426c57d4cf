#include "timed_pack.h"

#include "base/game_clock.h"
#include "design/goods/shop_item_data.h"
#include "design/goods/shop_tables.h"
#include "player/progress.h"

int64_t TimedPack::MaxDuration() const {
    const auto row = Tables::shopPacks[m_row];
    return row ? GameClock::GameDaySeconds() * row->timeResetNextBuy : 0;
}

void TimedPack::StartTimer() {
    const GameClock& time = GameClock::Instance();
    if (m_end != 0 || !time.IsSynced() || !Profile<Progress>().HasWonMap(m_requiredMap - 1)) return;
    m_end = time.NowInSeconds() + MaxDuration();
    SaveSoon();
}
