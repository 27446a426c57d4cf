#include "sign_in_days.h"

#include "base/time_manager.h"

bool SignInDays::CountDay() {
    const TimeManager& time = TimeManager::Instance();
    if (m_countedUntil >= time.NowInSeconds()) return false;
    ++m_days;
    m_countedUntil = time.GetEndTimeOfDaySeconds();
    return true;
}

// The day's last second still belongs to it.
int64_t SignInDays::SecondsToNext() const { return m_countedUntil + 1 - TimeManager::Instance().NowInSeconds(); }

bool SignInDays::IsTaken(int gift) const { return std::ranges::find(m_taken, gift) != m_taken.end(); }

bool SignInDays::Take(int gift) {
    if (!CanTake(gift)) return false;
    m_taken.push_back(gift);
    return true;
}
