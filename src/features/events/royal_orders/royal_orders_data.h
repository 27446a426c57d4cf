#pragma once
#include "features/events/live_event_data.h"
#include "features/passes/gift_track.h"
#include "features/quests/quest_data.h"
#include "features/quests/quest_set.h"

class ShopItemData;

// Orders of the court bring royal badges. Badges are never spent: who has enough of them takes the next gift, and a
// second one with the Elite Order.
class RoyalOrdersData : public LiveEventData, public GiftTrack {
public:
    static constexpr EventType TYPE{17};
    enum List { DAILY, ADVANCED };  // the second one stays for the whole event

    RoyalOrdersData() : LiveEventData("event_royal_orders", TYPE) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;

    static QuestSet& Quests(List list);
    QuestItem& QuestRecord(List list, int id) { return RecordOf(list == DAILY ? m_day.quests : m_advanced, id); }
    void Refresh();  // a new run, a new day
    int CountWaiting() const;

    int Badges() const { return m_badges; }
    void AddBadges(int number);
    void SetHolder();
    void CarryOut(int order);  // an advanced one, for which somebody else was paid

    int Steps() const override;
    int Goal(int step) const override;
    bool IsHolder() const override { return m_orders > 0; }
    bool IsReached(Place place) const override;
    bool IsTaken(Place place) const override;
    Gifts GiftsAt(Place place) const override;
    void SetTaken(Place place) override;
    const char* Source(Place place) const override {
        return place.row == FREE ? "event_bo_reward_free" : "event_bo_reward_elite";
    }

protected:
    void End() override;

private:
    int m_badges = 0, m_orders = 0;
    std::map<int, int> m_taken[2];  // how often, by row of the table
    QuestPeriod m_day;
    std::map<int, QuestItem> m_advanced;
};
