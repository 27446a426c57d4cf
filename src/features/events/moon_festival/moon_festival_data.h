#pragma once
#include "design/goods/sale_bundle_item_data.h"
#include "features/events/exchange_page_ui.h"
#include "features/events/limited_purchases.h"
#include "features/events/live_event_data.h"
#include "features/events/milestone_bar_ui.h"

// Players find a limited number of lanterns each day and light them. Each full row brings mooncakes, which are
// exchanged for gifts, and milestones bring other gifts.
class MoonFestivalData : public LiveEventData {
public:
    static constexpr EventType TYPE{21};
    // The rows of the table that says how many lanterns each source brings.
    enum LanternSource { MOONLANDS, CUP, HERO_OF_THE_DAY, RUNE_MERGED, RUNE_ENHANCED, DAILY_LIMIT };

    int lanterns = 0, mooncakes = 0;
    LimitedPurchases packs;

    MoonFestivalData() : LiveEventData("event_moon_festival", TYPE) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { *this = MoonFestivalData(); }
    void BeginDay();

    // Gives the player the source's lanterns. Returns null if the event is over or the daily limit is reached.
    std::shared_ptr<BaseItem> GiveLantern(LanternSource source);

    // The price for lighting a lantern, and the gifts for a full row.
    static std::shared_ptr<const SaleBundleItemData> LightingOffer();
    static int RowLength();
    int CountLit() const { return m_lit; }
    bool CanLight() const;
    Gifts Light();  // lights one lantern; if the row is now full, gives the player its gifts and returns them

    std::vector<Milestone> GetMilestones() const;  // for the total number of lanterns lit
    static Gifts MilestoneGifts(int index);
    bool TakeMilestone(int index);  // marks its gifts as taken; false if they cannot be taken

    static Rows<SaleBundleItemData> Packs();     // for money, or free
    static std::vector<ExchangeOffer> Offers();  // for mooncakes
    int CountUnclaimed() const;                  // milestones, and one more if a lantern can be lit
    int CountFreePacks() const;

protected:
    void SettleRun() override;

private:
    Gifts LightOne();
    int m_lit = 0, m_foundToday = 0;
    std::vector<int> m_takenMilestones;
};
