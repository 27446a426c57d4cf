#pragma once
#include "base/types/combat.h"
#include "design/upgrades/tower_upgrade_data.h"
#include "unit_stats.h"

// The design data of a unit, without upgrades.
class BaseUnitData : public IParseData, public UnitStats {
public:
    int id = 0;
    std::string displayName;  // shown to players
    DamageType damageType = DamageType::PHYSICS, rangedDamageType = DamageType::PHYSICS;
    std::shared_ptr<const TowerUpgradeData> upgradeUnitData;  // shared by all levels of a tower, or by all heroes

    void ParseData(const Row& row) override;

protected:
    // Returns upgradeUnitData as a T, or an empty T if it has another class.
    template<class T>
    const T& UpgradeAs() const {
        static const T none;
        const auto* upgrade = dynamic_cast<const T*>(upgradeUnitData.get());
        return upgrade ? *upgrade : none;
    }
};
