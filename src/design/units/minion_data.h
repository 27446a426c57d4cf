#pragma once
#include "base_unit_data.h"
#include "design/upgrades/purple_upgrade_data.h"
#include "design/upgrades/upgrade_levels.h"

// A minion that the Ancient of Fire summons. AncientOfFireSkill0Data/_minionData has one row for each skill level.
class MinionData : public BaseUnitData {
public:
    float explosionRadius = 0, explosionDamage = 0;
    DamageType explosionDamageType = DamageType::PHYSICS;
    float igniteDamage = 0, igniteTime = 0;  // igniteDamage: fraction of maximum health per second

    void ParseData(const Row& row) override;
    // Returns a copy with the tower's upgrades.
    MinionData ApplyUpgradeData(const UpgradeGolemTowerData& upgrade, const UpgradeGolemPurpleData& purple,
                                UpgradeLevels levels) const;
};
