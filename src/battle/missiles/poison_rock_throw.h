#pragma once
#include "rock_throw.h"

// A rock that poisons the units that survive it.
class PoisonRockThrow : public RockThrow {
public:
    float poisonTime = 0, poisonDamage = 0;  // poisonDamage: per second

protected:
    void Strike(BaseUnit& unit) override;
};
