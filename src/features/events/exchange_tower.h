#pragma once
#include "design/goods/shop_item_data.h"
#include "player/record.h"

// Counts the player's exchanges in an event's tower, a shop with several floors. The first exchange on a floor opens
// the next floor.
class ExchangeTower : public Record {
public:
    void DescribeSaved(SavedFields& saved) override { saved("00", m_exchanged), saved("01", m_highestOpenFloor); }

    bool IsOpen(int floor) const { return floor <= m_highestOpenFloor; }
    int CountExchanged(int floor, int row) const;
    bool IsSoldOut(int floor, const ShopExchangeItemData& row) const {
        return CountExchanged(floor, row.id) >= row.totalLimit;
    }
    void AddExchange(int floor, int row);

private:
    std::map<int, std::map<int, int>> m_exchanged;  // by floor and row
    int m_highestOpenFloor = 0;
};
