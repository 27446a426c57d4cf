#pragma once
#include "rock_throw.h"

// A rock that poisons the units that survive it.
class PoisonRockThrow : public RockThrow {
public:
    float poisonTime = 0, poisonDamagePerSec = 0;

protected:
    void Strike(BaseUnit& unit) override;
};
