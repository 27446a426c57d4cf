#pragma once
#include "base/types/upgrade_type.h"
#include "design/design_table.h"
#include "power_up_upgrade_data.h"
#include "tower_upgrade_data.h"
#include "upgrade_item_data.h"
#include "upgrade_purple_data.h"

namespace Tables {
// What the steps of each line cost: of towers and heroes, of power items, of towers and heroes once more.
inline const DesignTable silverSteps("UpgradeDataLoader/towerUpgradeStarRequire", Each<UpgradeItemData>(), 5);
inline const DesignTable goldSteps("UpgradeDataLoader/powerUpUpgradeStarRequire", Each<UpgradeItemData>(), 5);
inline const DesignTable violetSteps("UpgradeDataLoader/towerUpgradeStarPurpleRequire", Each<UpgradeItemData>(), 5);

// What they bring, by UpgradeType.
extern const DesignTable<TowerUpgradeData> upgrades;
extern const DesignTable<IUpgradeStarPurpleData> violetUpgrades;

// By PowerType.
inline const DesignTable<PowerUpItemData> powerItems("PowerUpDataLoader/powerUpItem", nullptr);  // by LoadPowerItems
extern const DesignTable<ListRow<PowerUpUpgradeData>> itemUpgrades;
std::shared_ptr<const PowerUpItemData> PowerItemWith(PowerType type, int upgrades);  // with the first ones
}  // namespace Tables
