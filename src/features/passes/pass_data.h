#pragma once
#include "base/types/item_type.h"
#include "design/design_table.h"
#include "design/goods/gift_list_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "features/events/live_event_data.h"
#include "features/quests/quest_records.h"
#include "features/quests/quest_set.h"
#include "pass_progress.h"

// The settings of one pass.
struct PassConfig {
    EventType event;
    const char* scene;
    ItemType passItem, levelItem, pointItem;     // items that grant the pass, levels and points
    const DesignTable<GiftListData>& freeGifts;  // a row for each level, from 1
    const DesignTable<GiftListData>& paidGifts;
    const DesignTable<QuestItemData>& dailyQuests;
    const DesignTable<QuestItemData>& weeklyQuests;
    const DesignTable<SaleBundleItemData>& packs;
    const char *packSource, *giftSource;  // names in analytics
    // The first weekly quests stay longer in seasons that are shorter than four weeks.
    bool hasLongFirstWeek = false;
};

// A season with a pass: quests bring points, points bring levels, and each level has a free gift and a gift for owners
// of the pass. To add a season, derive its section from this class and register it with a PassEvent.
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

    void Refresh();  // begins a new season, day or week if due
    int64_t SecondsLeft(Period period) const { return m_periods[period].SecondsLeft(); }
    int CountUnclaimed() const;  // how many of the track and the two quest lists have something to claim
    // 0 at the last level, where points are useless.
    int CountUnclaimedQuests(Period period) const { return IsAtLastLevel() ? 0 : Quests(period).CountUnclaimed(); }

    // Used by the quest sets of PassEvent.
    Rows<QuestItemData> QuestRows(Period period) const;
    QuestProgress& ProgressOf(Period period, int id) { return GetOrAddProgress(m_periods[period].quests, id); }

    int StepCount() const override { return Levels().LastLevel(); }
    int Goal(int step) const override { return step + 1; }
    bool HasPass() const override { return m_progress.hasPass; }
    bool IsReached(Slot slot) const override { return m_progress.level >= Goal(slot.step); }
    bool IsTaken(Slot slot) const override { return m_progress.IsTaken(slot.row, Goal(slot.step)); }
    Gifts GiftsAt(Slot slot) const override;
    void SetTaken(Slot slot) override;
    Source SourceOf(Slot) const override { return {m_config->giftSource, ""}; }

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
