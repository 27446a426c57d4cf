#include "black_market_item_data.h"

#include "design/table.h"
#include "rune_item.h"

void BlackMarketItemData::ParseData(const Row& row) {
    ShopItemData::ParseData(row);
    row.Read("item_id", itemId);
    row.Read("tab_index", tabIndex);
    row.Read("tab", tab);
    row.Read("recommendation", recommendation);
    row.Read("weight", weight);
    row.Read("rune_star", runeStar);
    row.Read("rune_level", runeLevel);
}

void BlackMarketItemData::AddData(const Row& row) {
    auto reward = std::make_shared<BlackMarketItemData>();
    reward->ParseData(row);
    rewardItems.push_back(reward);
}

Gifts BlackMarketItemData::GetGifts() const {
    Gifts gifts;
    for (const auto& reward : rewardItems)
        if (reward->ItemType() == ::ItemType::Rune)
            gifts.push_back(std::make_shared<RuneItem>(RuneType(reward->id), reward->runeStar, reward->runeLevel,
                                                       reward->quantity));
        else GiftKind::Add(gifts, *reward);
    return gifts;
}
