#include "quest_data.h"

#include "base/time_manager.h"
#include "player/base_user.h"

REGISTER_SECTION(QuestData, .cloud = "qe", .load = 70)
REGISTER_SECTION(DailyQuestData, .cloud = "05", .load = 160)
REGISTER_SECTION(WeeklyQuestData, .cloud = "06", .load = 170)

int64_t PeriodQuestData::SecondsLeft() const { return beginsAgain - TimeManager::Instance().NowInSeconds(); }

bool PeriodQuestData::MustBeginAnew() const {
    return TimeManager::Instance().IsSyncedTimeWithServer() && SecondsLeft() < 1;
}

void PeriodQuestData::BeginAnew(const Gifts& notTaken) {
    for (const auto& gift : notTaken) leftGifts.push_back(*gift);
    quests.clear();
    beginsAgain = NextEnd();
    AddStackSaveData();
}

int64_t DailyQuestData::NextEnd() const { return TimeManager::Instance().GetEndTimeOfDaySeconds(); }
int64_t WeeklyQuestData::NextEnd() const { return TimeManager::Instance().GetEndTimeOfWeekSeconds(); }
