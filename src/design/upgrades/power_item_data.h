#pragma once
#include "base/types/combat.h"
#include "design/goods/base_item_data.h"

// Base class of power items. Table rows have no upgrades; Tables::UpgradedPowerItem returns an upgraded copy. Percents
// are stored as fractions.
class PowerItemData : public BaseItemData {
public:
    float cooldown = 0;  // seconds
    void ParseData(const Row& row) override;
    virtual float EffectRadius() const { return 0; }  // around the target position
    virtual std::shared_ptr<PowerItemData> Clone() const = 0;
};

class MeteorItemData : public PowerItemData {
public:
    int meteorCount = 0;
    // Meteors fall within areaOfEffect around the target position. Each hurts enemies within `radius`.
    float damage = 0, areaOfEffect = 0, radius = 0, ignoreResistance = 0;
    float burnTime = 0, burnDamage = 0;  // seconds; fraction of maximum health per second
    void ParseData(const Row& row) override;
    float EffectRadius() const override { return areaOfEffect + radius; }
    std::shared_ptr<PowerItemData> Clone() const override { return std::make_shared<MeteorItemData>(*this); }
};

class FrozenItemData : public PowerItemData {
public:
    float freezeTime = 0, radius = 0, reduceArmor = 0, reduceResistance = 0, damagePerSec = 0;
    void ParseData(const Row& row) override;
    float EffectRadius() const override { return radius; }
    std::shared_ptr<PowerItemData> Clone() const override { return std::make_shared<FrozenItemData>(*this); }
};

class HealingWardItemData : public PowerItemData {
public:
    float radius = 0, duration = 0, healPerSecond = 0, immortalTime = 0;
    void ParseData(const Row& row) override;
    float EffectRadius() const override { return radius; }
    std::shared_ptr<PowerItemData> Clone() const override { return std::make_shared<HealingWardItemData>(*this); }
};

class CobbleItemData : public PowerItemData {
public:
    float stunRatio = 0, stunTime = 0, reduceCooldown = 0, lifeSteal = 0;
    float hp = 0, armor = 0, resistance = 0, damage = 0, attackSpeed = 0;  // from upgrades; attackSpeed in percent
    void ParseData(const Row& row) override;
    float EffectRadius() const override;  // of the hit when Cobble lands
    std::shared_ptr<PowerItemData> Clone() const override { return std::make_shared<CobbleItemData>(*this); }
};

class LandMineItemData : public PowerItemData {
public:
    // An enemy within `range` triggers the mine, which hurts enemies within `radius`.
    float radius = 0, range = 0, damage = 0, stunTime = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    float bonusDamageHp = 0;        // fraction of the target's maximum health
    float instantKillFraction = 0;  // kills targets below this fraction of health
    void ParseData(const Row& row) override;
    float EffectRadius() const override { return radius; }
    std::shared_ptr<PowerItemData> Clone() const override { return std::make_shared<LandMineItemData>(*this); }
};
