#pragma once
#include "design/gifts.h"
#include "player/i_data.h"
#include "quest_item.h"

// The records of the quests that wait as long as it takes.
class QuestData : public IData {
public:
    std::map<int, QuestItem> quests;
    QuestData() : IData("quest") {}
    void DescribeSaved(SavedFields& saved) override { saved("li", quests); }
    void InitData() override { quests.clear(); }
};

// Those of quests that begin anew every day or every week, by the server's clock. What was finished and not taken by
// then is still the player's: it is kept until he has it.
class PeriodQuestData : public IData {
public:
    std::map<int, QuestItem> quests;
    std::vector<BaseItem> leftGifts;

    void DescribeSaved(SavedFields& saved) override {
        saved("00", quests), saved("10", beginsAgain), saved("20", leftGifts);
    }
    void InitData() override { quests.clear(), leftGifts.clear(), beginsAgain = 0; }
    int64_t SecondsLeft() const;  // negative once it is over
    bool MustBeginAnew() const;
    void BeginAnew(const Gifts& notTaken);

protected:
    using IData::IData;

private:
    virtual int64_t NextEnd() const = 0;
    int64_t beginsAgain = 0;
};

class DailyQuestData : public PeriodQuestData {
public:
    DailyQuestData() : PeriodQuestData("quest_daily") {}

private:
    int64_t NextEnd() const override;
};

class WeeklyQuestData : public PeriodQuestData {
public:
    WeeklyQuestData() : PeriodQuestData("quest_weekly") {}

private:
    int64_t NextEnd() const override;
};
