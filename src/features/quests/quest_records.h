#pragma once
#include "base/consumed_time.h"
#include "base/game_clock.h"
#include "player/section.h"
#include "quest_progress.h"

class QuestSet;

// The records of the quests that wait as long as it takes.
class LastingQuestData : public Section {
public:
    std::map<int, QuestProgress> quests;
    LastingQuestData() : Section("quest") {}
    void DescribeSaved(SavedFields& saved) override { saved("li", quests); }
    void InitData() override { quests.clear(); }
};

// Those of quests that begin anew every day or every week, by the server's clock.
//
// Who was there under a wrong date finds the list as he left it. There is never more than one for each period that has
// begun, so each reward comes once.
class PeriodicQuests {
public:
    std::map<int, QuestProgress> quests;
    int listNumber = 0;  // of a list that differs from period to period

    void DescribeSaved(SavedFields& saved) {
        saved("00", quests), saved("10", m_period.end), saved("11", m_period.consumed);
        saved("12", m_listPeriodEnd), saved("13", m_previousList);
    }
    int64_t SecondsLeft() const;  // until new ones can begin
    // Begins the quests of `set` anew, if it is over; false: it is not. What was finished and not taken by then is
    // still the player's, and is kept for him.
    bool Renew(QuestSet& set, int64_t nextEnd, int64_t length = GameClock::DAY_SECONDS, int nextNumber = 0);

private:
    struct List {
        std::map<int, QuestProgress> quests;
        int listNumber = 0;
        int64_t periodEnd = 0;
        void DescribeSaved(SavedFields& saved) { saved("0", quests), saved("1", listNumber), saved("2", periodEnd); }
    };
    ConsumedTime m_period;
    int64_t m_listPeriodEnd = 0;  // the end of the period with which the present list began
    List m_previousList;          // the one before
};

// A section that holds nothing else.
class PeriodQuestData : public Section, public PeriodicQuests {
public:
    void DescribeSaved(SavedFields& saved) override { PeriodicQuests::DescribeSaved(saved); }
    void InitData() override { static_cast<PeriodicQuests&>(*this) = {}; }

protected:
    using Section::Section;
};

class DailyQuestData : public PeriodQuestData {
public:
    DailyQuestData() : PeriodQuestData("quest_daily") {}
};

class WeeklyQuestData : public PeriodQuestData {
public:
    WeeklyQuestData() : PeriodQuestData("quest_weekly") {}
};
