#include "gift_item_data.h"

#include "design/base_data.h"
#include "design/table.h"
#include "random_item_data.h"
#include "rune_item.h"

// ---- GiftItemLocalData

void GiftItemLocalData::AddData(const Row& row) {
    auto line = std::make_shared<BaseItemData>();
    line->ParseData(row);
    itemsData.push_back(line);
}

Gifts GiftItemLocalData::GetGifts() const {
    Gifts gifts;
    for (const auto& line : itemsData) GiftKind::Add(gifts, *line);
    return gifts;
}

// ---- ExchangePieceHeroGiftData

void ExchangePieceHeroGiftData::ParseData(const Row& row) {
    GiftItemLocalData::ParseData(row);
    row.Read("random_id", rewardId);
}

Gifts ExchangePieceHeroGiftData::GetRewardItem() const {
    const LocalDataType tables[] = {LocalDataType::EVENT_NEW_YEAR_EXCHANGE_REWARD_RANDOM_RUNE_0,
                                    LocalDataType::EVENT_NEW_YEAR_EXCHANGE_REWARD_RANDOM_RUNE_1,
                                    LocalDataType::EVENT_NEW_YEAR_EXCHANGE_REWARD_RANDOM_RUNE_2,
                                    LocalDataType::EVENT_NEW_YEAR_EXCHANGE_REWARD_WHEEL_TICKET};
    return RandomItemLocalData::Draw(tables[rewardId >= 1 && rewardId <= 3 ? rewardId : 0]);
}

// ---- GiftItemData

void GiftItemData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.ReadPercent("vip_bonus_percent", vipBonusPercent);
    if (ItemType() == ::ItemType::Rune) star = row.Need<int>("star");  // without one it would be the lowest
    else row.Read("star", star);
    row.Read("level", level);
}

void GiftItemData::AddData(const Row& row) {
    auto line = std::make_shared<GiftItemData>();
    line->GiftItemData::ParseData(row);
    itemsData.push_back(line);
}

Gifts GiftItemData::GetGifts() const {
    Gifts gifts;
    for (const auto& line : itemsData)
        if (line->ItemType() == ::ItemType::Rune)
            gifts.push_back(std::make_shared<RuneItem>(RuneType(line->id), line->star, line->level, line->quantity));
        else GiftKind::Add(gifts, *line);
    return gifts;
}

void EventChristmasExchangeData::ParseData(const Row& row) {
    GiftItemData::ParseData(row);
    row.Read("price", price);
    row.Read("limit_exchange", limitExchange);
}

// ---- SelectItemLocalData

void SelectItemLocalData::AddData(const Row& row) {
    auto choice = std::make_shared<BaseItemData>();
    choice->ParseData(row);
    itemData.push_back(choice);
}

Gifts SelectItemLocalData::GetSelectedItems() const {
    Gifts gifts;
    for (const auto& choice : itemData)
        if (!OwnedKind::Check(*choice)) GiftKind::Add(gifts, *choice);
    return gifts;
}

// ---- SocialGiftRow

void SocialGiftRow::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    gifts.clear();
    row.ReadList("gift", gifts);
}

int SocialGiftRow::GetQuantityGift(int index, bool canMin) const {
    if (index >= 0 && size_t(index) < gifts.size()) return gifts[size_t(index)];
    return canMin && !gifts.empty() ? gifts.back() : 0;
}

void SpinItemData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.ReadGiven("spin_rate", rate);
}
