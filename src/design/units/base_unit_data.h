#pragma once
#include "base/types/combat.h"
#include "design/upgrades/tower_upgrade_data.h"
#include "unit_stats.h"

// The design numbers of a unit that fights, before anybody has trained it.
class BaseUnitData : public IParseData, public UnitStats {
public:
    int id = 0;
    std::string displayName;  // as players read it
    DamageType damageType = DamageType::PHYSICS, rangedDamageType = DamageType::PHYSICS;
    std::shared_ptr<const TowerUpgradeData> upgradeUnitData;  // shared by all rows of a line

    void ParseData(const Row& row) override;

protected:
    // The line's upgrade row as a T; one without any upgrade when there is none.
    template<class T>
    const T& UpgradeAs() const {
        static const T none;
        const auto* upgrade = dynamic_cast<const T*>(upgradeUnitData.get());
        return upgrade ? *upgrade : none;
    }
};
