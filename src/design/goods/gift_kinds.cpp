#include "base/lock_scene.h"
#include "base/random_utils.h"
#include "base/types/upgrade_type.h"
#include "gifts.h"
#include "random_item_data.h"
#include "rune_item.h"
#include "rune_rate_type_data.h"

static void Append(Gifts& gifts, const Gifts& more) { gifts.insert(gifts.end(), more.begin(), more.end()); }

static void AddRune(Gifts& gifts, RuneType type, int star) {
    gifts.push_back(std::make_shared<Data::RuneItem>(type, star));
}

// ---- Entries of offers

static const GiftKind rune(ItemType::Rune, [](Gifts& gifts, const BaseItemData& row, const ShopItemData*) {
    for (int i = 0; i < row.Quantity; ++i) AddRune(gifts, GetRandomRuneType(), LockScene::Instance().LimitMaxStarRune);
});
static const GiftKind special(ItemType::SpecialItem,
                              [](Gifts& gifts, const BaseItemData& row, const ShopItemData* bundle) {
                                  Append(gifts, SpecialItem::GetGifts(SpecialItemType(row.Id), row.Quantity, bundle));
                              });
static const GiftKind vipPoint(ItemType::VipPoint, [](Gifts& gifts, const BaseItemData& row, const ShopItemData*) {
    AddGift(gifts, 0, row.Quantity, ItemType::VipPoint);
});
static const GiftKind chest(ItemType::GiftRandom, [](Gifts& gifts, const BaseItemData& row, const ShopItemData*) {
    for (int i = 0; i < row.Quantity; ++i) Append(gifts, RandomItemLocalData::Draw(LocalDataType::GIFT_RANDOM, row.Id));
});

// ---- Special things

using Make = SpecialItem::Make;

static Make RandomRunes(SpecialItemType type) {
    return [type](Gifts& gifts, int quantity, const ShopItemData*) {
        for (int i = 0; i < quantity; ++i) AddRune(gifts, GetRandomRuneType(), SpecialItem::GetStarRune(type));
    };
}
static Make Draws(LocalDataType table) {
    return [table](Gifts& gifts, int quantity, const ShopItemData*) {
        for (int i = 0; i < quantity; ++i) Append(gifts, RandomItemLocalData::Draw(table));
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
    for (int i = 0; i < quantity; ++i) AddGift(gifts, RandomUtils::Range(0, int(PowerType::None)), 1, ItemType::Power);
}
static void MightAndWisdom(Gifts& gifts, int quantity, const ShopItemData*) {
    for (int i = 0; i < 3 * quantity; ++i)
        for (const RuneType type : {RuneType::Power, RuneType::Cooldown})
            AddRune(gifts, type, LockScene::Instance().LimitMaxStarRune);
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
    {SpecialItemType::EventNewYearRandomRune3To5StarIAP, Draws(LocalDataType::EVENT_NEW_YEAR_RATE_RUNE_IAP)},
    {SpecialItemType::EventNewYearRandomHeroPieceIAP, Draws(LocalDataType::EVENT_NEW_YEAR_RATE_PIECE_HERO_IAP)},
    {SpecialItemType::EventNewYearRandomHeroPieceStory, Draws(LocalDataType::EVENT_NEW_YEAR_RATE_PIECE_HERO_STORY)},
    {SpecialItemType::EventSevenDayNewUserRandomRune3To5Star, Draws(LocalDataType::EVENT_SEVEN_DAY_RATE_RUNE)},
    {SpecialItemType::SecretChest, Draws(LocalDataType::SECRET_CHEST)},
};
