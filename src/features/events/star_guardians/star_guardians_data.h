#pragma once
#include "design/goods/gift_list_data.h"
#include "features/events/event_packs.h"
#include "features/events/live_event_data.h"
#include "features/quests/quest_records.h"
#include "features/quests/quest_set.h"

// Daily visits and quests bring stars, which are exchanged for gifts.
class StarGuardiansData : public LiveEventData {
public:
    static constexpr EventType TYPE{71};
    int stars = 0;
    LimitedPurchases packs;

    StarGuardiansData() : LiveEventData("event_star_guardians", TYPE) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { *this = StarGuardiansData(); }

    // A row for each day of the event. The player can buy the gifts of a missed day.
    static Rows<GiftListData> Gifts();
    int Today() const;  // from 0; negative while the event is closed
    bool IsTaken(int day) const { return std::ranges::count(m_taken, day) > 0; }
    bool CanTake(int day) const { return day == Today() && day < int(Gifts().size()) && !IsTaken(day); }
    bool IsMissed(int day) const { return day < Today() && !IsTaken(day); }
    bool Take(int day);  // marks the day's gifts as taken; false if they already are

    static Rows<SaleBundleItemData> Packs();
    static QuestSet& Quests();
    void Refresh();  // begins a new run or day if due

protected:
    void ResetRun() override;
    void Resume(const std::string& record) override;
    void SettleRun() override;

private:
    friend struct GuardianQuests;
    std::vector<int> m_taken;
    int m_readyDay = -1;  // Today() at the last Refresh; SettleRun gives this day's gift if it was not taken
    PeriodicQuests m_quests;
};
