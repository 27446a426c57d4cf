#pragma once
#include "base/consumed_time.h"
#include "design/goods/black_market_item_data.h"
#include "features/events/live_event_data.h"

// The stock of the night market: one pack on each stall, and several small packs on the shelf. The market restocks
// every three hours, or when the player pays for it. The chests are always available.
class BlackMarketData : public LiveEventData {
public:
    static constexpr int kStallCount = 5, kShelf = 1;  // kShelf: index of the shelf among the stalls

    BlackMarketData() : LiveEventData("event_black_market", EventType(16)) {}
    void DescribeSaved(SavedFields& saved) override;

    void Update();  // restocks, and clears the daily counts, if due
    void Restock();
    bool HasOtherPacks() const;  // whether a restock could bring goods with a price that are not on sale now
    int64_t SecondsToRestock() const;
    Rows<BlackMarketItemData> PacksOnStall(int stall) const;
    static Rows<BlackMarketItemData> Chests();

    bool CanBuy(const BlackMarketItemData& pack) const;
    void CountSold(int packId);
    bool WasShown() const { return m_wasShown; }  // the market opens by itself only once for each save
    void MarkShown();

protected:
    void ResetRun() override;

private:
    bool IsOffered(const BlackMarketItemData& pack) const;
    void FillShelf();

    struct Stock {
        std::map<int, std::map<int, int>> packs;  // ids by stall and position; -1: no pack was left
        std::vector<int> sold;                    // ids; each pack can be bought once until the next restock
        void DescribeSaved(SavedFields& saved) { saved("01", packs), saved("02", sold); }
    };
    Stock m_stock;
    std::map<int, int> m_soldToday, m_soldInRun;  // counts by pack id
    int64_t m_lastRestock = 0, m_day = 0;
    ConsumedTime m_restockPeriod, m_dayPeriod;
    int m_wasShown = 0;
};
