#pragma once
#include "charged_scenery.h"

// Freezes the enemies around it when the player taps it.
class FrozenFlower : public ChargedScenery {
public:
    float freezeTime = 3, radius = 1.3f;
    FIELDS(ChargedScenery, freezeTime, radius)

    float EffectRadius() const override { return radius; }

protected:
    void Activate() override;
};
