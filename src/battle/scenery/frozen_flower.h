#pragma once
#include "charged_scenery.h"

// Its breath freezes the enemies around it.
class FrozenFlower : public ChargedScenery {
public:
    float freezeTime = 3, radius = 1.3f;
    FIELDS(ChargedScenery, freezeTime, radius)

    float EffectRadius() const override { return radius; }

protected:
    void Activate() override;
};
