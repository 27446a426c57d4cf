#include "quest_data.h"

#include "kept_gifts.h"
#include "player/profile.h"
#include "quest_set.h"

REGISTER_SECTION(QuestData, .cloud = "qe", .load = 70)
REGISTER_SECTION(DailyQuestData, .cloud = "05", .load = 160)
REGISTER_SECTION(WeeklyQuestData, .cloud = "06", .load = 170)

int64_t QuestPeriod::SecondsLeft() const { return m_time.SecondsLeft(GameClock::Instance().NowInSeconds()); }
bool QuestPeriod::IsOver() const { return m_time.IsOver(GameClock::Instance().NowInSeconds()); }

bool QuestPeriod::Renew(QuestSet& set, int64_t nextEnd, int64_t length) {
    const GameClock& time = GameClock::Instance();
    if (!time.IsSyncedTimeWithServer()) return false;
    const auto step = m_time.GoTo(time.NowInSeconds(), nextEnd, length);
    if (step != LivedTime::STAYS) set.Save();
    if (step != LivedTime::BEGINS) return false;
    Profile<KeptGifts>().Keep(set.TakeRest());
    quests.clear();
    set.Read();
    return true;
}
