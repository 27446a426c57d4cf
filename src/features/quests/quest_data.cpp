#include "quest_data.h"

#include "base/time_manager.h"
#include "kept_gifts.h"
#include "player/base_user.h"
#include "quest_set.h"

REGISTER_SECTION(QuestData, .cloud = "qe", .load = 70)
REGISTER_SECTION(DailyQuestData, .cloud = "05", .load = 160)
REGISTER_SECTION(WeeklyQuestData, .cloud = "06", .load = 170)

int64_t QuestPeriod::SecondsLeft() const { return m_end - TimeManager::Instance().NowInSeconds(); }

bool QuestPeriod::Renew(QuestSet& set, int64_t nextEnd) {
    if (!TimeManager::Instance().IsSyncedTimeWithServer() || SecondsLeft() >= 1) return false;
    Profile<KeptGifts>().Keep(set.TakeRest());
    quests.clear();
    m_end = nextEnd;
    set.Save();
    set.Read();
    return true;
}
