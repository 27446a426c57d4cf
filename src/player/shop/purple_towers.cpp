#include "purple_towers.h"

#include "design/goods/shop_item_data.h"
#include "design/goods/shop_tables.h"
#include "player/grant_handler.h"
#include "player/money.h"

static Rows<ShopUnlockHeroItemData> Towers() { return Tables::purpleTowers.All(); }

void PurpleTowers::Add(TowerType line) {
    if (size_t(line) < m_given.size()) ++m_given[size_t(line)];
}

Gifts PurpleTowers::Missing() const {
    Gifts towers;
    for (const auto& row : Towers())
        if (!Has(TowerType(row->id))) AddGift(towers, *row);
    return towers;
}

bool PurpleTowers::CanEarnOne() const {
    return std::ranges::any_of(Towers(), [&](const auto& row) {
        return !Has(TowerType(row->id)) && row->IsReleased() &&
               Profile<Money>().RequireBalance(row->GetCurrencyPrice(), false);
    });
}

static const UniqueItem owned(ItemType::UnlockTowerPurple,
                              [](const BaseItemData& row) { return Profile<PurpleTowers>().Has(TowerType(row.id)); });
static const GiftKind lacking(ItemType::AllTowerNotUnlock, [](Gifts& gifts, const BaseItemData&) {
    const Gifts towers = Profile<PurpleTowers>().Missing();
    gifts.insert(gifts.end(), towers.begin(), towers.end());
});
static const GrantHandler given(ItemType::UnlockTowerPurple, [](const Grant& grant) {
    if (!Tables::purpleTowers[grant.item.id]) return;
    Profile<PurpleTowers>().Add(TowerType(grant.item.id));
    Profile<PurpleTowers>().SaveSoon();
    grant.Log();
});
