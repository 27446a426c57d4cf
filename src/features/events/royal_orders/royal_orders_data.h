#pragma once
#include "features/events/live_event_data.h"
#include "features/passes/gift_track.h"
#include "features/quests/quest_records.h"
#include "features/quests/quest_set.h"

class ShopItemData;

// Orders are quests that bring royal badges. Badges are never spent: their number unlocks gifts. The Elite Order is
// this event's pass, which opens the second row of gifts.
class RoyalOrdersData : public LiveEventData, public GiftTrack {
public:
    static constexpr EventType TYPE{17};
    enum List { DAILY, ADVANCED };  // ADVANCED: for the whole event

    RoyalOrdersData() : LiveEventData("event_royal_orders", TYPE) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { *this = RoyalOrdersData(); }

    static QuestSet& Quests(List list);
    QuestProgress& ProgressOf(List list, int id) {
        return GetOrAddProgress(list == DAILY ? m_dailyOrders.quests : m_advancedOrders, id);
    }
    void Refresh();  // begins a new run or day if due
    int CountUnclaimed() const;

    int RoyalBadges() const { return m_royalBadges; }
    void AddRoyalBadges(int number);
    void GrantPass();
    void CompleteOrder(int order);  // an advanced order that the player has paid to skip

    int StepCount() const override;
    int Goal(int step) const override;
    bool HasPass() const override { return m_eliteOrders > 0; }
    bool IsReached(Slot slot) const override;
    bool IsTaken(Slot slot) const override;
    Gifts GiftsAt(Slot slot) const override;
    void SetTaken(Slot slot) override;
    Source SourceOf(Slot slot) const override;

protected:
    void SettleRun() override;

private:
    int m_royalBadges = 0, m_eliteOrders = 0;
    std::map<int, int> m_taken[2];  // by Row of the track, then by the gift's row ID
    PeriodicQuests m_dailyOrders;
    std::map<int, QuestProgress> m_advancedOrders;
};
