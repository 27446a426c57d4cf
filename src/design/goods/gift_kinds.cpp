#include "base/build_settings.h"
#include "base/random.h"
#include "base/types/upgrade_type.h"
#include "design/design_table.h"
#include "gifts.h"
#include "random_gift_data.h"
#include "rune_item.h"
#include "rune_type_chance_data.h"

static void AddRune(Gifts& gifts, RuneType type, int star) { gifts.push_back(std::make_shared<RuneItem>(type, star)); }

// ---- Items whose rows do not name the exact reward

// Rows for runes have no star, so the player gets random runes with the highest star.
static const GiftKind rune(ItemType::Rune, [](Gifts& gifts, const BaseItemData& row) {
    AddGift(gifts, int(SpecialItemType::RandomRune5Star), row.quantity, ItemType::SpecialItem);
});
static const GiftKind vipPoint(ItemType::VipPoint, [](Gifts& gifts, const BaseItemData& row) {
    AddGift(gifts, 0, row.quantity, ItemType::VipPoint);
});

// ---- Special items

using Kind = SpecialItem::Kind;
static int MaxRuneStar() { return BuildSettings::Instance().limitMaxStarRune; }

static Kind RandomRunes(int starsBelowHighest) {
    const auto make = [starsBelowHighest](Gifts& gifts, int quantity) {
        for (int i = 0; i < quantity; ++i) AddRune(gifts, GetRandomRuneType(), MaxRuneStar() - starsBelowHighest);
    };
    return {.make = make, .starsBelowHighest = starsBelowHighest};
}
static Kind RandomDraw(const DesignTable<RandomGiftData>& chances) { return {.chances = &chances}; }

static const DesignTable runeDraw("EventDataLoader/rateSpinRuneIAPData", ReadRandomGift());
static const DesignTable pieceDraw("EventDataLoader/rateSpinPieceHeroIAPData", ReadRandomGift());
static const DesignTable foundPieceDraw("EventDataLoader/rateDropPieceHeroStoryData", ReadRandomGift());
static const DesignTable firstWeekDraw("EventDataLoader/sevenDayRateSpinRuneText", ReadRandomGift());
static const DesignTable chestDraw("BlackMarketDataLoader/secretChest", ReadRandomGift());
static const DesignTable<RandomGiftData> giftChests("EventDataLoader/gifts_random");

static Kind PlayerChoice(int starsBelowHighest = -1) {
    return {.isChosen = true, .starsBelowHighest = starsBelowHighest};
}

static void OneRune(Gifts& gifts, int type) {
    AddRune(gifts, type < 0 ? GetRandomRuneType() : RuneType(type), MaxRuneStar());
}
static void ItemSets(Gifts& gifts, int quantity) {
    for (int i = 0; i < quantity; ++i)
        for (int item = 0; item < int(PowerType::None); ++item) AddGift(gifts, item, 1, ItemType::Power);
}
// Excludes land mines, which are too valuable.
static void RandomItems(Gifts& gifts, int quantity) {
    for (int i = 0; i < quantity; ++i) AddGift(gifts, Random::Range(0, int(PowerType::LandMine)), 1, ItemType::Power);
}
static void PowerAndCooldownRunes(Gifts& gifts, int quantity) {
    for (int i = 0; i < 3 * quantity; ++i)
        for (const RuneType type : {RuneType::Power, RuneType::Cooldown}) AddRune(gifts, type, MaxRuneStar());
}
static void PowerRunes(Gifts& gifts, int quantity) {
    for (int i = 0; i < quantity; ++i) AddRune(gifts, RuneType::Power, MaxRuneStar() - 1);
}

static const SpecialItem specials[] = {
    {SpecialItemType::Rune5Star, {.make = OneRune, .starsBelowHighest = 0}},
    {SpecialItemType::RandomRune3Star, RandomRunes(2)},
    {SpecialItemType::RandomRune4Star, RandomRunes(1)},
    {SpecialItemType::RandomRune5Star, RandomRunes(0)},
    {SpecialItemType::SelectedRune5Star, PlayerChoice(0)},
    {SpecialItemType::SelectedRune5StarLevel5, PlayerChoice(0)},
    {SpecialItemType::SelectedRune5StarLevel10, PlayerChoice(0)},
    {SpecialItemType::SelectedRune5StarLevel15, PlayerChoice(0)},
    {SpecialItemType::SelectedRune4Star, PlayerChoice(1)},
    {SpecialItemType::SelectedHeroTavishLaunch, PlayerChoice()},
    {SpecialItemType::EventNewYearWheelSelected, PlayerChoice()},
    {SpecialItemType::PowerUpPack, {.make = ItemSets, .itemCount = int(PowerType::None)}},
    {SpecialItemType::PowerUpRandom, {.make = RandomItems}},
    {SpecialItemType::Rune3Power3Wisdom, {.make = PowerAndCooldownRunes, .starsBelowHighest = 0, .itemCount = 6}},
    {SpecialItemType::Rune4StarPower, {.make = PowerRunes, .starsBelowHighest = 1}},
    {SpecialItemType::EventNewYearRandomRune3To5StarIAP, RandomDraw(runeDraw)},
    {SpecialItemType::EventNewYearRandomHeroPieceIAP, RandomDraw(pieceDraw)},
    {SpecialItemType::EventNewYearRandomHeroPieceStory, RandomDraw(foundPieceDraw)},
    {SpecialItemType::EventSevenDayNewUserRandomRune3To5Star, RandomDraw(firstWeekDraw)},
    {SpecialItemType::SecretChest, RandomDraw(chestDraw)},
};

std::shared_ptr<const RandomGiftData> FindChances(const BaseItem& gift) {
    if (gift.ItemType() == ItemType::GiftRandom) return giftChests[gift.id];
    if (gift.ItemType() != ItemType::SpecialItem) return nullptr;
    const auto* chances = SpecialItem::Get(SpecialItemType(gift.id)).chances;
    return chances ? (*chances)[0] : nullptr;
}
