#include "random_item_data.h"

#include "base/chance.h"
#include "design/table.h"
#include "rune_item.h"
#include "rune_rate_type_data.h"

void RandomItemLocalData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("rate_point", ratePoint);
    row.Read("limit_number", limitNumber);
    row.Read("minimum", minimum);
    row.Read("maximum", maximum);
    row.ReadGiven("value", value);
}

void RandomItemLocalData::AddData(const Row& row) {
    auto child = std::make_shared<RandomItemLocalData>();
    child->ParseData(row);
    itemsData.push_back(child);
}

int RandomItemLocalData::GetRandomGiftIndex() const {
    if (itemsData.size() < 2) return 0;
    return std::max(Chance::RandomWeight(itemsData, [](const auto& child) { return child->ratePoint; }), 0);
}

Gifts RandomItemLocalData::GetRandomGift() const {
    if (itemsData.size() < 2) return GetGifts();
    return itemsData[size_t(GetRandomGiftIndex())]->GetRandomGift();
}

Gifts RandomItemLocalData::GetGifts() const {
    Gifts gifts;
    const auto add = [&](const Gifts& more) { gifts.insert(gifts.end(), more.begin(), more.end()); };
    for (const auto& child : itemsData) add(child->Reward());
    for (int i = 0; itemsData.empty() && i < quantity; ++i) add(Reward());
    return gifts;
}

Gifts RandomItemLocalData::GetRawItemsData() const {
    Gifts gifts;
    for (const auto& child : itemsData) AddGift(gifts, *child);
    return gifts;
}

Gifts RandomItemLocalData::Reward() const {
    Gifts gifts;
    const int number = Chance::Range(minimum, maximum);
    const auto money = [&](::ItemType type) {
        if (minimum < maximum) AddGift(gifts, 0, number, type);
    };
    switch (ItemType()) {
        case ::ItemType::Rune:  // without a kind it is a surprise
            for (int i = 0; i < number; ++i)
                gifts.push_back(std::make_shared<RuneItem>(id < 0 ? GetRandomRuneType() : RuneType(id), value));
            break;
        case ::ItemType::SpecialItem:
            return ::Draw({std::make_shared<BaseItem>(*this)});
        case ::ItemType::RandomKey:
            money(::ItemType::RuneKeyOpen);
            break;
        case ::ItemType::RandomGem:
            money(::ItemType::Gem);
            break;
        case ::ItemType::RandomCrystal:
            money(::ItemType::Crystal);
            break;
        default:
            AddGift(gifts, id, number, ItemType());
    }
    return gifts;
}

bool RandomItemLocalData::CheckRatePointRandom() const { return Chance::GetBool(ratePoint / 100); }

TableReader<RandomItemLocalData> RandomRoot() {
    return [](const Table& table) {
        auto root = std::make_shared<RandomItemLocalData>();
        root->SetData(0, 1, -1);
        root->itemsData = ReadItems<RandomItemLocalData>(table);
        return Rows<RandomItemLocalData>{root};
    };
}
