#pragma once
#include "base/types/item_type.h"
#include "design/design_table.h"
#include "design/goods/gift_list_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "features/events/live_event_data.h"
#include "features/quests/quest_records.h"
#include "features/quests/quest_set.h"
#include "pass_progress.h"

// What one pass has for itself.
struct PassConfig {
    EventType event;
    const char* scene;
    ItemType passItem, levelItem, pointItem;                // the things by which it grows
    const DesignTable<GiftListData>&freeGifts, &paidGifts;  // a list for each level from 1 on
    const DesignTable<QuestItemData>&dailyQuests, &weeklyQuests;
    const DesignTable<SaleBundleItemData>& packs;
    const char *packSource, *giftSource;  // in the statistics
    bool hasLongFirstWeek = false;        // a season of less than four weeks may have one
};

// A season with a pass: quests bring points, points bring levels, and each level has a gift for everybody and another
// for holders of the pass. An event becomes one by deriving its section from this and adding a PassEvent.
class PassData : public LiveEventData, public GiftTrack {
public:
    enum Period { DAY, WEEK };

    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    virtual PassLevels Levels() const = 0;
    virtual QuestSet& Quests(Period period) const = 0;
    const PassConfig& GetConfig() const { return *m_config; }

    const PassProgress& Progress() const { return m_progress; }
    int LevelsLeft() const { return std::max(Levels().LastLevel() - m_progress.level, 0); }
    bool IsAtLastLevel() const { return LevelsLeft() == 0; }
    void AddPoints(int number);
    void AddLevels(int number);
    void GrantPass();

    void Refresh();  // takes up a new season, day and week
    int64_t SecondsLeft(Period period) const { return m_periods[period].SecondsLeft(); }
    int CountUnclaimed() const;  // of the track and the two lists, those where something waits
    // Quests to take that still bring him on: at the last level their points do nothing.
    int CountUnclaimedQuests(Period period) const { return IsAtLastLevel() ? 0 : Quests(period).CountUnclaimed(); }

    // What the quest sets are made of.
    Rows<QuestItemData> QuestRows(Period period) const;
    QuestProgress& ProgressOf(Period period, int id) { return GetOrAddProgress(m_periods[period].quests, id); }

    int StepCount() const override { return Levels().LastLevel(); }
    int Goal(int step) const override { return step + 1; }
    bool HasPass() const override { return m_progress.hasPass; }
    bool IsReached(Slot slot) const override { return m_progress.level >= Goal(slot.step); }
    bool IsTaken(Slot slot) const override { return m_progress.IsTaken(slot.row, Goal(slot.step)); }
    Gifts GiftsAt(Slot slot) const override;
    void SetTaken(Slot slot) override;
    const char* AnalyticsSource(Slot) const override { return m_config->giftSource; }

protected:
    PassData(std::string sectionKey, const PassConfig& config)
        : LiveEventData(std::move(sectionKey), config.event), m_config(&config) {}
    void SettleRun() override;

private:
    int64_t NextWeekStart(const ScheduledEvent& season) const;
    const PassConfig* m_config;
    PassProgress m_progress;
    PeriodicQuests m_periods[2];
};
