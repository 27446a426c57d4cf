#include "random_gift_data.h"

#include "base/random.h"
#include "design/table.h"
#include "rune_item.h"
#include "rune_type_chance_data.h"

void RandomGiftData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    weight = row.ReadRequired<float>("rate_point");
    row.Read("limit_number", limitNumber);
    row.Read("minimum", minimum);
    row.Read("maximum", maximum);
    row.Read("value", value);
}

void RandomGiftData::AddData(const Row& row) {
    auto child = std::make_shared<RandomGiftData>();
    child->ParseData(row);
    children.push_back(child);
}

int RandomGiftData::GetRandomGiftIndex() const {
    if (children.size() < 2) return 0;
    return std::max(Random::PickWeightedBy(children, [](const auto& child) { return child->weight; }), 0);
}

Gifts RandomGiftData::GetRandomGift() const {
    if (children.size() < 2) return GetGifts();
    return children[size_t(GetRandomGiftIndex())]->GetRandomGift();
}

Gifts RandomGiftData::GetGifts() const {
    Gifts gifts;
    const auto add = [&](const Gifts& more) { gifts.insert(gifts.end(), more.begin(), more.end()); };
    for (const auto& child : children) add(child->GetReward());
    for (int i = 0; children.empty() && i < quantity; ++i) add(GetReward());
    return gifts;
}

Gifts RandomGiftData::GetPlainItems() const {
    Gifts gifts;
    for (const auto& child : children) AddGift(gifts, *child);
    return gifts;
}

Gifts RandomGiftData::GetReward() const {
    Gifts gifts;
    const int number = Random::Range(minimum, maximum);
    const auto addCurrency = [&](::ItemType type) {
        if (number > 0) AddGift(gifts, 0, number, type);
    };
    switch (ItemType()) {
        case ::ItemType::Rune:  // a random type if id is below 0
            for (int i = 0; i < number; ++i)
                gifts.push_back(std::make_shared<RuneItem>(id < 0 ? GetRandomRuneType() : RuneType(id), value));
            break;
        case ::ItemType::SpecialItem:
            return ::Draw({std::make_shared<BaseItem>(*this)});
        case ::ItemType::RandomKey:
            addCurrency(::ItemType::RuneKeyOpen);
            break;
        case ::ItemType::RandomGem:
            addCurrency(::ItemType::Gem);
            break;
        case ::ItemType::RandomCrystal:
            addCurrency(::ItemType::Crystal);
            break;
        default:
            AddGift(gifts, id, number, ItemType());
    }
    return gifts;
}

bool RandomGiftData::RollChance() const { return Random::Roll(weight / 100); }

TableReader<RandomGiftData> ReadRandomGift() {
    return [](const Table& table) {
        auto root = std::make_shared<RandomGiftData>();
        root->SetData(0, 1, -1);
        root->children = ReadItems<RandomGiftData>(table);
        return Rows<RandomGiftData>{root};
    };
}
