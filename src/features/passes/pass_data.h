#pragma once
#include "base/types/item_type.h"
#include "design/design_table.h"
#include "design/goods/gift_item_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "features/events/live_event_data.h"
#include "features/quests/quest_data.h"
#include "features/quests/quest_set.h"
#include "pass_progress.h"

// What one pass has for itself.
struct PassKind {
    EventType event;
    const char* scene;
    ItemType pass, levels, points;                               // the things by which it grows
    const DesignTable<GiftItemLocalData>&freeGifts, &paidGifts;  // a list for each level from 1 on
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
    const PassKind& Kind() const { return *m_kind; }

    const PassProgress& Progress() const { return m_progress; }
    int LevelsLeft() const { return std::max(Levels().Last() - m_progress.level, 0); }
    bool IsAtLastLevel() const { return LevelsLeft() == 0; }
    void AddPoints(int number);
    void AddLevels(int number);
    void SetHolder();

    void Refresh();  // takes up a new season, day and week
    int64_t SecondsLeft(Period period) const { return m_periods[period].SecondsLeft(); }
    int CountWaiting() const;  // of the track and the two lists, those where something waits
    // Quests to take that still bring him on: at the last level their points do nothing.
    int CountReady(Period period) const { return IsAtLastLevel() ? 0 : Quests(period).CountCanReceive(); }

    // What the quest sets are made of.
    Rows<QuestItemData> QuestRows(Period period) const;
    QuestItem& QuestRecord(Period period, int id) { return RecordOf(m_periods[period].quests, id); }

    int Steps() const override { return Levels().Last(); }
    int Goal(int step) const override { return step + 1; }
    bool IsHolder() const override { return m_progress.isHolder; }
    bool IsReached(Place place) const override { return m_progress.level >= Goal(place.step); }
    bool IsTaken(Place place) const override { return m_progress.IsTaken(place.row, Goal(place.step)); }
    Gifts GiftsAt(Place place) const override;
    void SetTaken(Place place) override;
    const char* Source(Place) const override { return m_kind->giftSource; }

protected:
    PassData(std::string sectionKey, const PassKind& kind)
        : LiveEventData(std::move(sectionKey), kind.event), m_kind(&kind) {}
    void End() override;

private:
    int64_t NextWeek(const ListedEvent& season) const;
    const PassKind* m_kind;
    PassProgress m_progress;
    QuestPeriod m_periods[2];
};
