#pragma once
#include "rock_throw.h"

// Whoever survives it is poisoned.
class PoisonRockThrow : public RockThrow {
public:
    float poisonTime = 0, poisonDamage = 0;  // a second

protected:
    void Strike(BaseUnit& unit) override;
};
