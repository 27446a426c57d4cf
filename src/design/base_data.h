#pragma once
#include "base/types/upgrade_type.h"
#include "design_tables.h"

class IUpgradeStarPurpleData;
class PowerUpItemData;
class TowerUpgradeData;

// What the game is designed with, for everybody to read:
//     BaseData::Instance().GetLocalData<BaseEnemyData>(LocalDataType::EnemyNormal, id)
class BaseData : public DesignTables {
public:
    static BaseData& Instance();

    // All tables anew, with names in the current language. Throws a TableError and keeps the old ones when one of the
    // new is broken.
    void LoadDesignTables(const TextOfKey& text);

    std::shared_ptr<const DesignRow> GetPowerUpUpgradeData(PowerType powerType, int indexItem) const;
    std::shared_ptr<const PowerUpItemData> GetPowerItem(PowerType type, int upgrades) const;  // with the first ones
    std::shared_ptr<const IUpgradeStarPurpleData> GetTowerUpgradePurpleData(UpgradeType type) const;
    std::shared_ptr<const TowerUpgradeData> GetTowerUpgradeData(UpgradeType type) const;
};
