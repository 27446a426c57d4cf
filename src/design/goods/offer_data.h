#pragma once
#include "base/types/game_mode.h"
#include "gift_list_data.h"
#include "shop_item_data.h"

#include <set>

class SaleOneTimeOfferItemData : public ShopItemData {
public:
    int mapId = 0, profit = 0;  // profit: shown to players as "Extra 50%"
    Rows<RuneGiftListData> itemList;
    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;
    Gifts GetGifts() const override;
};

// The bundles that are offered after the first victory on a map.
class OneTimeOfferItemData : public BaseItemData {
public:
    int unlockMapId = 0;
    Rows<SaleOneTimeOfferItemData> itemList;
};

// After the first victory on one of these maps, the bundle with this id is offered. Maps are counted from 1.
class WinningOfferConditionItemData : public BaseItemData {
public:
    DifficultyType difficultyType = DifficultyType::NORMAL;
    std::set<int> unlockMaps;
    bool ContainsMap(int mapId) const { return unlockMaps.contains(mapId); }
};
