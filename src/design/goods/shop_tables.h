#pragma once
#include "base/types/upgrade_type.h"
#include "crystal_mine_data.h"
#include "design/design_table.h"
#include "sale_bundle_item_data.h"
#include "vip_level_data.h"

namespace Tables {
extern const DesignTable<SaleBundleItemData> shopPacks;
inline const DesignTable itemPrices("ShopDataLoader/powerUpShop", EachLine<ShopItemData>(SetItemTypes(ItemType::Power)),
                                    size_t(PowerType::None));
inline const DesignTable purpleTowers("ShopDataLoader/unlockPurpleTowerDataText",
                                      EachLine<ShopUnlockHeroItemData>(SetItemTypes(ItemType::UnlockTowerPurple)), 4);
inline const DesignTable mineLevels("CrystalMineDataLoader/crystalMine", EachLine<CrystalMineData>());

extern const DesignTable<VipLevelData> vipLevels;
inline const DesignTable vipBuffs("VipDataLoader/vipBuff", EachLine<VipBuffItemData>());
inline const DesignTable vipMineBonuses("VipDataLoader/vipCrystalMine",
                                        ValueColumn<float>("percent"));  // starts with level 1
}  // namespace Tables
