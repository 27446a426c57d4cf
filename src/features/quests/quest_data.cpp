#include "quest_data.h"

#include "kept_gifts.h"
#include "player/profile.h"
#include "quest_set.h"

REGISTER_SECTION(QuestData, .cloud = "qe", .load = 70)
REGISTER_SECTION(DailyQuestData, .cloud = "05", .load = 160)
REGISTER_SECTION(WeeklyQuestData, .cloud = "06", .load = 170)

int64_t QuestPeriod::SecondsLeft() const { return m_time.SecondsLeft(GameClock::Instance().NowInSeconds()); }

bool QuestPeriod::Renew(QuestSet& set, int64_t nextEnd, int64_t length, int nextNumber) {
    const GameClock& time = GameClock::Instance();
    if (!time.IsSyncedTimeWithServer()) return false;
    if (m_begun == 0) m_begun = m_time.end;  // older saves
    const auto step = m_time.GoTo(time.NowInSeconds(), nextEnd, length);
    if (step == LivedTime::STAYS) return false;
    set.Save();
    const bool isNew = step == LivedTime::BEGINS, isBack = m_begun != m_time.end && m_left.begun == m_time.end;
    if (!isNew && !isBack) return false;  // he goes on with what he has
    Profile<KeptGifts>().Keep(set.TakeRest());
    List next = isNew ? List{{}, nextNumber, m_time.end} : std::move(m_left);
    m_left = {std::exchange(quests, std::move(next.quests)), std::exchange(number, next.number),
              std::exchange(m_begun, next.begun)};
    set.Read();
    return isNew;
}
