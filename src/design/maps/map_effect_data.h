#pragma once
#include "base/types/combat.h"
#include "design/goods/base_item_data.h"

// The effects of poison, bleeding and exploding pine pods on some maps. Reductions are fractions.
class PoisonData : public BaseItemData {
public:
    float moveSpeedReduction = 0, attackSpeedReduction = 0;
    void ParseData(const Row& row) override;
};

class BleedData : public BaseItemData {
public:
    float attackReduction = 0;
    void ParseData(const Row& row) override;
};

class PinePodData : public BaseItemData {
public:
    float damage = 0, stunTime = 0, radius = 0, cooldown = 0;
    DamageType damageType = DamageType::PHYSICS;
    void ParseData(const Row& row) override;
};
