#pragma once
#include "base/types/combat.h"
#include "design/upgrades/tower_upgrade_data.h"

// The design numbers of a unit that fights. attackSpeed is the time between two attacks; damage falls between min and
// max. The totals are what the unit fights with at the player's levels of its upgrade lines.
class BaseUnitData : public IParseData {
public:
    int id = 0;
    std::string myName;  // as players read it
    float health = 0, moveSpeed = 0, attackSpeed = 0, attackRange = 0, armor = 0, resistance = 0;
    float maxDamage = 0, minDamage = 0, maxRangedDamage = 0, minRangedDamage = 0;
    float critChance = 0, critDamage = 0;  // percents; fractions for heroes
    float hpRegen = 0;
    DamageType damageType = DamageType::PHYSICS, rangedDamageType = DamageType::PHYSICS;
    std::shared_ptr<const TowerUpgradeData> upgradeUnitData;  // shared by all rows of a line

    void ParseData(const Row& row) override;

    virtual float GetTotalHealth(int /*unit*/, int /*upgrade*/, int /*purple*/) const { return health; }
    virtual float GetTotalMoveSpeed(int, int, int) const { return moveSpeed; }
    virtual float GetTotalAttackSpeed(int, int, int) const { return attackSpeed; }
    virtual float GetTotalArmor(int, int, int) const { return armor; }
    virtual float GetTotalResistance(int, int, int) const { return resistance; }
    virtual float GetTotalMaxDamage(int, int, int) const { return maxDamage; }
    virtual float GetTotalMinDamage(int, int, int) const { return minDamage; }
    virtual float GetTotalMaxRangeDamage(int, int, int) const { return maxRangedDamage; }
    virtual float GetTotalMinRangeDamage(int, int, int) const { return minRangedDamage; }
    virtual float GetTotalAttackRange(int, int, int) const { return attackRange; }
    virtual float GetTotalCritChance(int, int, int) const { return critChance; }
    virtual float GetTotalCritDamage(int, int, int) const { return critDamage; }
    virtual float GetTotalRegenRate(int, int, int) const { return hpRegen; }

protected:
    // The line's upgrade row as a T; one without any upgrade when there is none.
    template<class T>
    const T& UpgradeAs() const {
        static const T none;
        const auto* upgrade = dynamic_cast<const T*>(upgradeUnitData.get());
        return upgrade ? *upgrade : none;
    }
};
