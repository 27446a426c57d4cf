#include "gift_item_data.h"

#include "design/design_table.h"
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

static const DesignTable<RandomItemLocalData> surprises[] = {{"EventDataLoader/runePackRandom0", RandomRoot()},
                                                             {"EventDataLoader/runePackRandom1", RandomRoot()},
                                                             {"EventDataLoader/runePackRandom2", RandomRoot()},
                                                             {"EventDataLoader/wheelTicketRandom3", RandomRoot()}};
Gifts ExchangePieceHeroGiftData::GetRandomGift() const {
    return surprises[rewardId >= 1 && rewardId <= 3 ? rewardId : 0][0]->GetRandomGift();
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

Gifts SelectItemLocalData::GetChoices() const {
    Gifts gifts;
    for (const auto& choice : itemData)
        if (!OwnedKind::Check(*choice)) GiftKind::Add(gifts, *choice);
    return gifts;
}

void SpinItemData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.ReadGiven("spin_rate", rate);
}
