#pragma once
#include "base/consumed_time.h"
#include "design/goods/black_market_item_data.h"
#include "features/events/live_event_data.h"

// What the stalls of the night market offer: one pack each, and on the shelf small things that are sold one by one. All
// of it changes every three hours, or when the player pays for it. The chests are always there.
class BlackMarketData : public LiveEventData {
public:
    static constexpr int kStallCount = 5, kShelf = 1;  // the shelf is one of the stalls

    BlackMarketData() : LiveEventData("event_black_market", EventType(16)) {}
    void DescribeSaved(SavedFields& saved) override;

    void Update();  // to the hour and the day
    void Restock();
    int64_t SecondsToRestock() const;
    Rows<BlackMarketItemData> PacksOnStall(int stall) const;
    static Rows<BlackMarketItemData> Chests();

    bool CanBuy(const BlackMarketItemData& pack) const;
    void CountSold(int packId);
    bool WasShown() const { return m_wasShown; }  // once in a player's life
    void MarkShown() { m_wasShown = 1, SaveSoon(); }

protected:
    void ResetRun() override;

private:
    bool IsOffered(const BlackMarketItemData& pack) const;
    void FillShelf();

    struct Stock {
        std::map<int, std::map<int, int>> packs;  // by stall and place; -1: there was none left for it
        std::vector<int> sold;                    // each is there once
        void DescribeSaved(SavedFields& saved) { saved("01", packs), saved("02", sold); }
    };
    Stock m_stock;
    std::map<int, int> m_soldToday, m_soldInRun;  // how often, by pack
    int64_t m_lastRestock = 0, m_day = 0;
    ConsumedTime m_restockPeriod, m_dayPeriod;
    int m_wasShown = 0;
};
