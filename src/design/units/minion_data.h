#pragma once
#include "base_unit_data.h"
#include "design/upgrades/purple_upgrade_data.h"
#include "design/upgrades/upgrade_levels.h"

// What the golem tower calls with fire. One row a skill level, in AncientOfFireSkill0Data/_minionData.
class MinionData : public BaseUnitData {
public:
    float explosionRadius = 0, explosionDamage = 0;
    DamageType explosionDamageType = DamageType::PHYSICS;
    float igniteDamage = 0, igniteTime = 0;  // igniteDamage is a fraction

    void ParseData(const Row& row) override;
    // The minion of a tower with these upgrades; the row itself stays as it is.
    MinionData ApplyUpgradeData(const UpgradeGolemTowerData& upgrade, const UpgradeGolemPurpleData& purple,
                                UpgradeLevels levels) const;
};
