#pragma once
#include "design/goods/gift_list_data.h"
#include "features/events/event_packs.h"
#include "features/events/live_event_data.h"
#include "features/quests/quest_records.h"
#include "features/quests/quest_set.h"

// Whoever visits the stars every day and does what they ask gets some of them, to swap for gifts.
class StarGuardiansData : public LiveEventData {
public:
    static constexpr EventType TYPE{71};
    int stars = 0;
    LimitedPurchases packs;

    StarGuardiansData() : LiveEventData("event_star_guardians", TYPE) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;

    // Each day of the event has its gifts. Those of a missed day can still be bought.
    static Rows<GiftListData> Days();
    int Today() const;  // from 0; negative when it is closed
    bool IsTaken(int day) const { return std::ranges::count(m_taken, day) > 0; }
    bool CanTake(int day) const { return day == Today() && !IsTaken(day); }
    bool IsMissed(int day) const { return day < Today() && !IsTaken(day); }
    bool Take(int day);  // false: he has it

    static Rows<SaleBundleItemData> Packs();
    static QuestSet& Quests();
    void Refresh();  // a new run, a new day

protected:
    void ResetRun() override;
    void Resume(const std::string& record) override;
    void SettleRun() override;

private:
    friend struct GuardianQuests;
    std::vector<int> m_taken;
    int m_readyDay = -1;  // the day whose gift lay ready when he was last there
    PeriodicQuests m_quests;
};
