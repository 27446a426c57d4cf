#pragma once
#include "design/goods/gift_item_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "features/events/limited_purchases.h"
#include "features/events/live_event_data.h"
#include "features/events/sign_in_days.h"
#include "features/quests/quest_data.h"
#include "features/quests/quest_set.h"

// A week for runes: gifts, quests and packs bring dust, with which the anvil fails less often.
class RuneWeekData : public LiveEventData {
public:
    static constexpr EventType TYPE{50};
    SignInDays days;
    QuestPeriod today;
    std::map<int, QuestItem> quests;  // of the whole week
    LimitedPurchases packs;

    RuneWeekData() : LiveEventData("event_rune_week", TYPE) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void Refresh();  // a new run, a new day

    static QuestSet& Daily();
    static QuestSet& Weekly();
    static Rows<GiftItemLocalData> Gifts();  // a row for each day
    static Rows<SaleBundleItemData> Packs();
    int CountGifts() const { return IsOpen() ? days.CountReady(Gifts()) : 0; }

protected:
    void End() override;
};
