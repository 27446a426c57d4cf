#pragma once
#include "base/types/upgrade_type.h"
#include "design/design_table.h"
#include "power_item_upgrade_data.h"
#include "purple_upgrade_data.h"
#include "tower_upgrade_data.h"
#include "upgrade_cost_data.h"

namespace Tables {
// Prices in stars. Silver and purple upgrades are for towers and heroes, by UpgradeType. Gold upgrades are for power
// items, by PowerType.
inline const DesignTable silverUpgradeCosts("UpgradeDataLoader/towerUpgradeStarRequire", EachLine<UpgradeCostData>(),
                                            5);
inline const DesignTable goldUpgradeCosts("UpgradeDataLoader/powerUpUpgradeStarRequire", EachLine<UpgradeCostData>(),
                                          5);
inline const DesignTable purpleUpgradeCosts("UpgradeDataLoader/towerUpgradeStarPurpleRequire",
                                            EachLine<UpgradeCostData>(), 5);

// Effects of upgrades, by UpgradeType.
extern const DesignTable<TowerUpgradeData> silverUpgrades;
extern const DesignTable<PurpleUpgradeData> purpleUpgrades;

// Power items and their upgrades, by PowerType.
inline const DesignTable<PowerItemData> powerItems("PowerUpDataLoader/powerUpItem", nullptr);  // set by LoadPowerItems
extern const DesignTable<ListRow<PowerItemUpgradeData>> powerItemUpgrades;
// Returns the item with its first `upgradeCount` upgrades.
std::shared_ptr<const PowerItemData> UpgradedPowerItem(PowerType type, int upgradeCount);
}  // namespace Tables
