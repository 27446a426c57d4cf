#include "quest_records.h"

#include "player/profile.h"
#include "quest_set.h"
#include "unclaimed_gifts.h"

REGISTER_SECTION(LastingQuestData, .cloud = "qe", .load = 70)
REGISTER_SECTION(DailyQuestData, .cloud = "05", .load = 160)
REGISTER_SECTION(WeeklyQuestData, .cloud = "06", .load = 170)

int64_t PeriodicQuests::SecondsLeft() const { return m_period.SecondsLeft(GameClock::Instance().NowInSeconds()); }

bool PeriodicQuests::Renew(QuestSet& set, int64_t currentEnd, int64_t length, int currentNumber) {
    const GameClock& time = GameClock::Instance();
    if (!time.IsSynced()) return false;
    if (m_listPeriodEnd == 0) m_listPeriodEnd = m_period.end;  // saves of older versions lack it
    const auto step = m_period.UpdatePeriod(time.NowInSeconds(), currentEnd, length);
    if (step == ConsumedTime::STAYS) return false;
    set.Save();
    const bool isNew = step == ConsumedTime::BEGINS,
               isBack = m_listPeriodEnd != m_period.end && m_previousList.periodEnd == m_period.end;
    if (!isNew && !isBack) return false;  // the player continues with the current list
    Profile<UnclaimedGifts>().Add(set.TakeUnclaimed());
    List next = isNew ? List{{}, currentNumber, m_period.end} : std::move(m_previousList);
    m_previousList = {std::exchange(quests, std::move(next.quests)), std::exchange(listNumber, next.listNumber),
                      std::exchange(m_listPeriodEnd, next.periodEnd)};
    set.Reload();
    return isNew;
}
