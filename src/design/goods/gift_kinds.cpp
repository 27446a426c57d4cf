#include "base/build_settings.h"
#include "base/chance.h"
#include "base/types/upgrade_type.h"
#include "design/design_table.h"
#include "gifts.h"
#include "random_item_data.h"
#include "rune_item.h"
#include "rune_rate_type_data.h"

static void AddRune(Gifts& gifts, RuneType type, int star) { gifts.push_back(std::make_shared<RuneItem>(type, star)); }

// ---- Entries of offers

// A rune without a rank is one of the highest, and a surprise.
static const GiftKind rune(ItemType::Rune, [](Gifts& gifts, const BaseItemData& row) {
    AddGift(gifts, int(SpecialItemType::RandomRune5Star), row.quantity, ItemType::SpecialItem);
});
static const GiftKind vipPoint(ItemType::VipPoint, [](Gifts& gifts, const BaseItemData& row) {
    AddGift(gifts, 0, row.quantity, ItemType::VipPoint);
});

// ---- Special things

using Kind = SpecialItem::Kind;
static int Best() { return BuildSettings::Instance().limitMaxStarRune; }

static Kind RandomRunes(int belowBest) {
    const auto make = [belowBest](Gifts& gifts, int quantity) {
        for (int i = 0; i < quantity; ++i) AddRune(gifts, GetRandomRuneType(), Best() - belowBest);
    };
    return {.make = make, .belowBest = belowBest};
}
static Kind Drawn(const DesignTable<RandomItemLocalData>& chances) { return {.chances = &chances}; }

static const DesignTable runeDraw("EventDataLoader/rateSpinRuneIAPData", RandomRoot());
static const DesignTable pieceDraw("EventDataLoader/rateSpinPieceHeroIAPData", RandomRoot());
static const DesignTable foundPieceDraw("EventDataLoader/rateDropPieceHeroStoryData", RandomRoot());
static const DesignTable firstWeekDraw("EventDataLoader/sevenDayRateSpinRuneText", RandomRoot());
static const DesignTable chestDraw("BlackMarketDataLoader/secretChest", RandomRoot());
static const DesignTable<RandomItemLocalData> giftChests("EventDataLoader/gifts_random");

static Kind Chosen(int belowBest = -1) { return {.isChosen = true, .belowBest = belowBest}; }

static void OneRune(Gifts& gifts, int type) { AddRune(gifts, type < 0 ? GetRandomRuneType() : RuneType(type), Best()); }
static void ItemSets(Gifts& gifts, int quantity) {
    for (int i = 0; i < quantity; ++i)
        for (int item = 0; item < int(PowerType::None); ++item) AddGift(gifts, item, 1, ItemType::Power);
}
// Land mines, the last of them, are too dear for a surprise.
static void RandomItems(Gifts& gifts, int quantity) {
    for (int i = 0; i < quantity; ++i) AddGift(gifts, Chance::Range(0, int(PowerType::LandMine)), 1, ItemType::Power);
}
static void MightAndWisdom(Gifts& gifts, int quantity) {
    for (int i = 0; i < 3 * quantity; ++i)
        for (const RuneType type : {RuneType::Power, RuneType::Cooldown}) AddRune(gifts, type, Best());
}
static void Might(Gifts& gifts, int quantity) {
    for (int i = 0; i < quantity; ++i) AddRune(gifts, RuneType::Power, Best() - 1);
}

static const SpecialItem specials[] = {
    {SpecialItemType::Rune5Star, {.make = OneRune, .belowBest = 0}},
    {SpecialItemType::RandomRune3Star, RandomRunes(2)},
    {SpecialItemType::RandomRune4Star, RandomRunes(1)},
    {SpecialItemType::RandomRune5Star, RandomRunes(0)},
    {SpecialItemType::SelectedRune5Star, Chosen(0)},
    {SpecialItemType::SelectedRune5StarLevel5, Chosen(0)},
    {SpecialItemType::SelectedRune5StarLevel10, Chosen(0)},
    {SpecialItemType::SelectedRune5StarLevel15, Chosen(0)},
    {SpecialItemType::SelectedRune4Star, Chosen(1)},
    {SpecialItemType::SelectedHeroTavishLaunch, Chosen()},
    {SpecialItemType::EventNewYearWheelSelected, Chosen()},
    {SpecialItemType::PowerUpPack, {.make = ItemSets, .things = int(PowerType::None)}},
    {SpecialItemType::PowerUpRandom, {.make = RandomItems}},
    {SpecialItemType::Rune3Power3Wisdom, {.make = MightAndWisdom, .belowBest = 0, .things = 6}},
    {SpecialItemType::Rune4StarPower, {.make = Might, .belowBest = 1}},
    {SpecialItemType::EventNewYearRandomRune3To5StarIAP, Drawn(runeDraw)},
    {SpecialItemType::EventNewYearRandomHeroPieceIAP, Drawn(pieceDraw)},
    {SpecialItemType::EventNewYearRandomHeroPieceStory, Drawn(foundPieceDraw)},
    {SpecialItemType::EventSevenDayNewUserRandomRune3To5Star, Drawn(firstWeekDraw)},
    {SpecialItemType::SecretChest, Drawn(chestDraw)},
};

std::shared_ptr<const RandomItemLocalData> ChancesOf(const BaseItem& gift) {
    if (gift.ItemType() == ItemType::GiftRandom) return giftChests[gift.id];
    if (gift.ItemType() != ItemType::SpecialItem) return nullptr;
    const auto* chances = SpecialItem::Get(SpecialItemType(gift.id)).chances;
    return chances ? (*chances)[0] : nullptr;
}
