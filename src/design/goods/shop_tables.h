#pragma once
#include "crystal_mine_data.h"
#include "design/design_table.h"
#include "sale_bundle_item_data.h"
#include "vip_item_data.h"

namespace Tables {
extern const DesignTable<SaleBundleItemData> shopPacks;
inline const DesignTable itemPrices("ShopDataLoader/powerUpShop", Each<ShopItemData>(Typed(ItemType::Power)));
inline const DesignTable purpleTowers("ShopDataLoader/unlockPurpleTowerDataText",
                                      Each<ShopUnlockHeroItemData>(Typed(ItemType::UnlockTowerPurple)));
inline const DesignTable mineLevels("CrystalMineDataLoader/crystalMine", Each<CrystalMineData>());

extern const DesignTable<VipItemData> vipLevels;
inline const DesignTable vipBuffs("VipDataLoader/vipBuff", Each<VipBuffItemData>());
inline const DesignTable vipMine("VipDataLoader/vipCrystalMine", Values<float>("percent"));  // from level 1 on
}  // namespace Tables
