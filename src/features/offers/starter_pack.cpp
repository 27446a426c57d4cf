#include "starter_pack.h"

#include "base/consumed_time.h"
#include "base/game_clock.h"
#include "design/config_statics.h"
#include "design/remote_values.h"
#include "player/progress.h"

bool StarterPack::IsSecondVariant() { return RemoteValues::Instance().GetBoolValue("starter_pack_index"); }
static bool IsMapPassed() { return Profile<Progress>().HasWonMap(StarterPack::IsSecondVariant() ? 4 : 2); }

void StarterPack::DescribeSaved(SavedFields& saved) {
    saved("01", m_isEligible), saved("02", m_end), saved("03", m_hasPurchased), saved("04", m_isEligibilityKnown);
    saved("05", m_bought);
    saved.WriteOnly("isOpenScene", wasShown);
}

void StarterPack::DetermineEligibility() {
    if (m_isEligibilityKnown) return;
    m_isEligibilityKnown = true;
    m_isEligible = !IsMapPassed();
    SaveSoon();
}

bool StarterPack::CanOpen() const {
    return GameClock::Instance().IsSynced() && m_isEligible && (!m_hasPurchased || IsSecondVariant()) && !HasEnded() &&
           IsMapPassed();
}

void StarterPack::StartTimer() {
    if (!CanOpen()) return;
    const int64_t now = GameClock::Instance().NowInSeconds();
    if (m_end == 0) m_end = now + ConfigStatics::STARTER_PACK_DURATION;
    else if (!ConsumedTime::CorrectEnd(m_end, now, ConfigStatics::STARTER_PACK_DURATION)) return;
    SaveSoon();
}

int64_t StarterPack::SecondsLeft() const { return m_end - GameClock::Instance().NowInSeconds(); }
