#pragma once
#include "base/consumed_time.h"
#include "base/game_clock.h"
#include "player/section.h"
#include "quest_progress.h"

class QuestSet;

// The progress in quests that never expire.
class LastingQuestData : public Section {
public:
    std::map<int, QuestProgress> quests;
    LastingQuestData() : Section("quest") {}
    void DescribeSaved(SavedFields& saved) override { saved("li", quests); }
    void InitData() override { quests.clear(); }
};

// The progress in quests that begin anew every day or every week, by the server's clock.
//
// If new quests began only because the date was wrong, the player gets the old ones back when the date is right again.
// Each period has only one list of quests, so that its rewards come only once.
class PeriodicQuests {
public:
    std::map<int, QuestProgress> quests;
    int listNumber = 0;  // number of the current period, for sets with other quests in each period

    void DescribeSaved(SavedFields& saved) {
        saved("00", quests), saved("10", m_period.end), saved("11", m_period.consumed);
        saved("12", m_listPeriodEnd), saved("13", m_previousList);
    }
    int64_t SecondsLeft() const;  // until a new list can begin
    // Begins the quests of `set` anew if their period is over, and returns whether it did. Completed quests that are
    // not claimed by then go to UnclaimedGifts. `currentEnd` is the end of the period around the current time, and
    // `currentNumber` its listNumber.
    bool Renew(QuestSet& set, int64_t currentEnd, int64_t length = GameClock::DAY_SECONDS, int currentNumber = 0);

private:
    struct List {
        std::map<int, QuestProgress> quests;
        int listNumber = 0;
        int64_t periodEnd = 0;
        void DescribeSaved(SavedFields& saved) { saved("0", quests), saved("1", listNumber), saved("2", periodEnd); }
    };
    ConsumedTime m_period;
    int64_t m_listPeriodEnd = 0;  // the end of the period in which the current list began
    List m_previousList;
};

// A section that contains only PeriodicQuests.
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
