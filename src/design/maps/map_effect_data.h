#pragma once
#include "base/types/combat.h"
#include "design/goods/base_item_data.h"

// What poison, wounds and the bursting cones of some maps do to units. Percents are fractions.
class PoisonAffectStatData : public BaseItemData {
public:
    float ReduceMoveSpeedPercent = 0, ReduceAttackSpeedPercent = 0;
    void ParseData(const Row& row) override;
};

class BleedAffectStatData : public BaseItemData {
public:
    float ReduceAttackPercent = 0;
    void ParseData(const Row& row) override;
};

class PinePodData : public BaseItemData {
public:
    float Damage = 0, StunTime = 0, Region = 0, Cooldown = 0;
    DamageType damageType = DamageType::PHYSICS;
    void ParseData(const Row& row) override;
};
