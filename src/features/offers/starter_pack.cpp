#include "starter_pack.h"

#include "base/game_clock.h"
#include "base/lived_time.h"
#include "design/config_statics.h"
#include "design/remote_values.h"
#include "player/progress.h"

bool StarterPack::IsOtherForm() { return RemoteValues::Instance().GetBoolValue("starter_pack_index"); }
static bool IsMapPassed() { return Profile<Progress>().HasWonMap(StarterPack::IsOtherForm() ? 4 : 2); }

void StarterPack::DescribeSaved(SavedFields& saved) {
    saved("01", m_isStarterUser), saved("02", m_timeEnd), saved("03", m_isPurchase), saved("04", m_isCheckStarterUser);
    saved("05", m_bought);
    saved.WriteOnly("isOpenScene", isOpenScene);
}

void StarterPack::CheckStarterUser() {
    if (std::exchange(m_isCheckStarterUser, true)) return;
    m_isStarterUser = !IsMapPassed();
    SaveSoon();
}

bool StarterPack::CheckCanOpen() const {
    return GameClock::Instance().IsSyncedTimeWithServer() && m_isStarterUser && (!m_isPurchase || IsOtherForm()) &&
           !IsEndEvent() && IsMapPassed();
}

void StarterPack::CheckResetTimeOpenEvent() {
    if (!CheckCanOpen()) return;
    const int64_t now = GameClock::Instance().NowInSeconds();
    if (m_timeEnd == 0) m_timeEnd = now + ConfigStatics::STATER_PACK_DURATION;
    else if (!LivedTime::BringBack(m_timeEnd, now, ConfigStatics::STATER_PACK_DURATION)) return;
    SaveSoon();
}

int64_t StarterPack::GetTimeRemain() const { return m_timeEnd - GameClock::Instance().NowInSeconds(); }
