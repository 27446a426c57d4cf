#include "gift_list_data.h"

#include "design/design_table.h"
#include "design/table.h"
#include "random_gift_data.h"
#include "rune_item.h"

void GiftListData::AddData(const Row& row) {
    auto line = std::make_shared<BaseItemData>();
    line->ParseData(row);
    gifts.push_back(line);
}

Gifts GiftListData::GetGifts() const {
    Gifts result;
    for (const auto& line : gifts) GiftKind::Add(result, *line);
    return result;
}

void HeroPieceExchangeData::ParseData(const Row& row) {
    GiftListData::ParseData(row);
    rewardId = row.ReadRequired<int>("random_id");
}

static const DesignTable<RandomGiftData> randomTables[] = {{"EventDataLoader/runePackRandom0", ReadRandomGift()},
                                                           {"EventDataLoader/runePackRandom1", ReadRandomGift()},
                                                           {"EventDataLoader/runePackRandom2", ReadRandomGift()},
                                                           {"EventDataLoader/wheelTicketRandom3", ReadRandomGift()}};
Gifts HeroPieceExchangeData::GetRandomGift() const {
    return randomTables[rewardId >= 1 && rewardId <= 3 ? rewardId : 0][0]->GetRandomGift();
}

void RuneGiftListData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.ReadPercent("vip_bonus_percent", vipBonusFraction);
    if (ItemType() == ::ItemType::Rune) star = row.ReadRequired<int>("star");  // no default: it would be the lowest
    else row.Read("star", star);
    row.Read("level", level);
}

void RuneGiftListData::AddData(const Row& row) {
    auto line = std::make_shared<RuneGiftListData>();
    line->RuneGiftListData::ParseData(row);
    itemsData.push_back(line);
}

Gifts RuneGiftListData::GetGifts() const {
    Gifts gifts;
    for (const auto& line : itemsData)
        if (line->ItemType() == ::ItemType::Rune)
            gifts.push_back(std::make_shared<RuneItem>(RuneType(line->id), line->star, line->level, line->quantity));
        else GiftKind::Add(gifts, *line);
    return gifts;
}

void EventChristmasExchangeData::ParseData(const Row& row) {
    RuneGiftListData::ParseData(row);
    row.Read("price", price);
    row.Read("limit_exchange", limitExchange);
}

void GiftChoiceData::AddData(const Row& row) {
    auto choice = std::make_shared<BaseItemData>();
    choice->ParseData(row);
    choices.push_back(choice);
}

Gifts GiftChoiceData::GetChoices() const {
    Gifts gifts;
    for (const auto& choice : choices)
        if (!UniqueItem::IsAlreadyOwned(*choice)) GiftKind::Add(gifts, *choice);
    return gifts;
}

void WheelSegmentData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("spin_rate", rate);
}
