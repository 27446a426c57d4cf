#pragma once
#include "base/types/combat.h"
#include "design/goods/base_item_data.h"

// The power items of a battle, with the player's upgrades already in them. Percents are fractions.
class PowerUpItemData : public BaseItemData {
public:
    float Cooldown = 0;  // seconds
    void ParseData(const Row& row) override;
    virtual float Reach() const { return 0; }  // around the place where it falls
    virtual std::shared_ptr<PowerUpItemData> Clone() const = 0;
};

class MeteorItemData : public PowerUpItemData {
public:
    int NumOfMeteor = 0;
    float Damage = 0, AreaOfEffect = 0, Radius = 0, IgnoreResistance = 0;
    float DamagePercentTime = 0, DamagePercent = 0;  // burning ground: seconds, part of the damage
    void ParseData(const Row& row) override;
    float Reach() const override { return AreaOfEffect + Radius; }
    std::shared_ptr<PowerUpItemData> Clone() const override { return std::make_shared<MeteorItemData>(*this); }
};

class FrozenItemData : public PowerUpItemData {
public:
    float SlowTime = 0, AreaOfEffect = 0, ReduceArmor = 0, ReduceResistance = 0, DamagePerSec = 0;
    void ParseData(const Row& row) override;
    float Reach() const override { return AreaOfEffect; }
    std::shared_ptr<PowerUpItemData> Clone() const override { return std::make_shared<FrozenItemData>(*this); }
};

class HealingWardItemData : public PowerUpItemData {
public:
    float AreaOfEffect = 0, Duration = 0, HealPerSecond = 0, ImmortalTime = 0;
    void ParseData(const Row& row) override;
    float Reach() const override { return AreaOfEffect; }
    std::shared_ptr<PowerUpItemData> Clone() const override { return std::make_shared<HealingWardItemData>(*this); }
};

class CobbleItemData : public PowerUpItemData {
public:
    static constexpr int HeroId = 1;  // whom it calls
    float StunRatio = 0, StunTime = 0, ReduceCooldown = 0, LifeSteal = 0;
    float Hp = 0, Armor = 0, Resistance = 0, Damage = 0, AttackSpeed = 0;  // only from upgrades
    void ParseData(const Row& row) override;
    std::shared_ptr<PowerUpItemData> Clone() const override { return std::make_shared<CobbleItemData>(*this); }
};

class LandMineItemData : public PowerUpItemData {
public:
    float Region = 0, Range = 0, Damage = 0, StunTime = 0;
    ::DamageType DamageType = ::DamageType::PHYSICS;
    float BonusDamageHp = 0;         // part of the target's health
    float HPPercentInstantDead = 0;  // who has less health left dies
    void ParseData(const Row& row) override;
    float Reach() const override { return Region; }
    std::shared_ptr<PowerUpItemData> Clone() const override { return std::make_shared<LandMineItemData>(*this); }
};
