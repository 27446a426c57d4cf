#pragma once
#include "design/goods/gift_list_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "features/events/limited_purchases.h"
#include "features/events/live_event_data.h"
#include "features/events/sign_in_days.h"
#include "features/quests/quest_records.h"
#include "features/quests/quest_set.h"

// A week for runes: gifts, quests and packs bring dust, which makes enhancing a rune more likely to succeed.
class RuneWeekData : public LiveEventData {
public:
    static constexpr EventType TYPE{50};
    SignInDays days;
    PeriodicQuests dailyProgress;
    std::map<int, QuestProgress> weeklyProgress;  // for the whole week
    LimitedPurchases packs;

    RuneWeekData() : LiveEventData("event_rune_week", TYPE) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { *this = RuneWeekData(); }
    void Refresh();  // begins a new run or day if due

    static QuestSet& DailyQuests();
    static QuestSet& WeeklyQuests();
    static Rows<GiftListData> Gifts();  // a row for each day
    static Rows<SaleBundleItemData> Packs();
    int CountUnclaimed() const { return IsOpen() ? days.CountUnclaimed(Gifts()) : 0; }

protected:
    void SettleRun() override;
};
