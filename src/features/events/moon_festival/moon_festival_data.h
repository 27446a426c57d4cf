#pragma once
#include "design/goods/sale_bundle_item_data.h"
#include "features/events/exchange_page_ui.h"
#include "features/events/limited_purchases.h"
#include "features/events/live_event_data.h"
#include "features/events/milestone_bar_ui.h"

// Lanterns are found in play, so many a day, and lit. Every full row brings mooncakes, which are swapped for more,
// and round numbers bring other presents.
class MoonFestivalData : public LiveEventData {
public:
    static constexpr EventType TYPE{21};
    enum LanternSource {
        MOONLANDS,
        CUP,
        HERO_OF_THE_DAY,
        RUNE_MERGED,
        RUNE_ENHANCED,
        DAILY_LIMIT
    };  // places in their table

    int lanterns = 0, mooncakes = 0;
    LimitedPurchases packs;

    MoonFestivalData() : LiveEventData("event_moon_festival", TYPE) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void BeginDay();

    // The lantern that a deed brings; none: it brings nothing, or no more today.
    std::shared_ptr<BaseItem> GiveLantern(LanternSource source);

    static std::shared_ptr<const SaleBundleItemData> LightingOffer();  // its price, and the present for a full row
    static int RowLength();
    int CountLit() const { return m_lit; }
    bool CanLight() const;
    Gifts Light();  // with the present, once the row is full

    std::vector<Milestone> GetMilestones() const;  // for lanterns lit in all
    static Gifts MilestoneGifts(int index);
    bool TakeMilestone(int index);

    static Rows<SaleBundleItemData> Packs();     // for money, or for nothing
    static std::vector<ExchangeOffer> Offers();  // for mooncakes
    int CountUnclaimed() const;                  // that wait at the lanterns; one more while he can light one
    int CountFreePacks() const;

protected:
    void SettleRun() override;

private:
    Gifts LightOne();
    int m_lit = 0, m_foundToday = 0;
    std::vector<int> m_takenMilestones;  // taken
};
