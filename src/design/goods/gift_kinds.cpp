#include "base/build_settings.h"
#include "base/chance.h"
#include "base/types/upgrade_type.h"
#include "design/base_data.h"
#include "gifts.h"
#include "random_item_data.h"
#include "rune_item.h"
#include "rune_rate_type_data.h"

static void AddRune(Gifts& gifts, RuneType type, int star) { gifts.push_back(std::make_shared<RuneItem>(type, star)); }

// ---- Entries of offers

// A rune without a rank is one of the highest, and a surprise.
static const GiftKind rune(ItemType::Rune, [](Gifts& gifts, const BaseItemData& row, const ShopItemData*) {
    AddGift(gifts, int(SpecialItemType::RandomRune5Star), row.quantity, ItemType::SpecialItem);
});
static const GiftKind vipPoint(ItemType::VipPoint, [](Gifts& gifts, const BaseItemData& row, const ShopItemData*) {
    AddGift(gifts, 0, row.quantity, ItemType::VipPoint);
});

// ---- Special things

using Make = SpecialItem::Make;

static Make RandomRunes(SpecialItemType type) {
    return [type](Gifts& gifts, int quantity, const ShopItemData*) {
        for (int i = 0; i < quantity; ++i) AddRune(gifts, GetRandomRuneType(), SpecialItem::GetStarRune(type));
    };
}
static void OneRune(Gifts& gifts, int type, const ShopItemData*) {
    AddRune(gifts, type < 0 ? GetRandomRuneType() : RuneType(type),
            SpecialItem::GetStarRune(SpecialItemType::Rune5Star));
}
static void ItemSets(Gifts& gifts, int quantity, const ShopItemData*) {
    for (int i = 0; i < quantity; ++i)
        for (int item = 0; item < int(PowerType::None); ++item) AddGift(gifts, item, 1, ItemType::Power);
}
static void RandomItems(Gifts& gifts, int quantity, const ShopItemData*) {
    for (int i = 0; i < quantity; ++i) AddGift(gifts, Chance::Range(0, int(PowerType::None)), 1, ItemType::Power);
}
static void MightAndWisdom(Gifts& gifts, int quantity, const ShopItemData*) {
    for (int i = 0; i < 3 * quantity; ++i)
        for (const RuneType type : {RuneType::Power, RuneType::Cooldown})
            AddRune(gifts, type, BuildSettings::Instance().limitMaxStarRune);
}
static void Might(Gifts& gifts, int quantity, const ShopItemData*) {
    for (int i = 0; i < quantity; ++i)
        AddRune(gifts, RuneType::Power, SpecialItem::GetStarRune(SpecialItemType::Rune4StarPower));
}

static const SpecialItem specials[] = {
    {SpecialItemType::Rune5Star, OneRune},
    {SpecialItemType::RandomRune3Star, RandomRunes(SpecialItemType::RandomRune3Star)},
    {SpecialItemType::RandomRune4Star, RandomRunes(SpecialItemType::RandomRune4Star)},
    {SpecialItemType::RandomRune5Star, RandomRunes(SpecialItemType::RandomRune5Star)},
    {SpecialItemType::PowerUpPack, ItemSets},
    {SpecialItemType::PowerUpRandom, RandomItems},
    {SpecialItemType::Rune3Power3Wisdom, MightAndWisdom},
    {SpecialItemType::Rune4StarPower, Might},
};

static const std::map<SpecialItemType, LocalDataType> draws{
    {SpecialItemType::EventNewYearRandomRune3To5StarIAP, LocalDataType::EVENT_NEW_YEAR_RATE_RUNE_IAP},
    {SpecialItemType::EventNewYearRandomHeroPieceIAP, LocalDataType::EVENT_NEW_YEAR_RATE_PIECE_HERO_IAP},
    {SpecialItemType::EventNewYearRandomHeroPieceStory, LocalDataType::EVENT_NEW_YEAR_RATE_PIECE_HERO_STORY},
    {SpecialItemType::EventSevenDayNewUserRandomRune3To5Star, LocalDataType::EVENT_SEVEN_DAY_RATE_RUNE},
    {SpecialItemType::SecretChest, LocalDataType::SECRET_CHEST}};

std::shared_ptr<const RandomItemLocalData> ChancesOf(const BaseItem& gift) {
    const auto row = [](LocalDataType table, int index) {
        return BaseData::Instance().GetLocalData<RandomItemLocalData>(table, index);
    };
    if (gift.ItemType() == ItemType::GiftRandom) return row(LocalDataType::GIFT_RANDOM, gift.id);
    const auto table = gift.ItemType() == ItemType::SpecialItem ? draws.find(SpecialItemType(gift.id)) : draws.end();
    return table == draws.end() ? nullptr : row(table->second, 0);
}
