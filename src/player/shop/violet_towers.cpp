#include "violet_towers.h"

#include "design/goods/shop_item_data.h"
#include "design/goods/shop_tables.h"
#include "player/grant_table.h"
#include "player/money.h"

static Rows<ShopUnlockHeroItemData> Towers() { return Tables::violetTowers.All(); }

void VioletTowers::Add(TowerType line) {
    if (size_t(line) < m_bought.size()) ++m_bought[size_t(line)];
}

Gifts VioletTowers::Lacking() const {
    Gifts towers;
    for (const auto& row : Towers())
        if (!Has(TowerType(row->id))) AddGift(towers, *row);
    return towers;
}

bool VioletTowers::CanPayForOne() const {
    return std::ranges::any_of(Towers(), [&](const auto& row) {
        return !Has(TowerType(row->id)) && row->CheckUnlockTowerPurple() &&
               Profile<Money>().CheckCanBuyItem(row->GetSpentItem(), false);
    });
}

static const OwnedKind owned(ItemType::UnlockTowerPurple,
                             [](const BaseItemData& row) { return Profile<VioletTowers>().Has(TowerType(row.id)); });
static const GiftKind lacking(ItemType::AllTowerNotUnlock, [](Gifts& gifts, const BaseItemData&) {
    const Gifts towers = Profile<VioletTowers>().Lacking();
    gifts.insert(gifts.end(), towers.begin(), towers.end());
});
static const GrantTable given(ItemType::UnlockTowerPurple, [](const Grant& grant) {
    if (!Tables::violetTowers[grant.item.id]) return;
    Profile<VioletTowers>().Add(TowerType(grant.item.id));
    Profile<VioletTowers>().SaveSoon();
    grant.Log();
});
