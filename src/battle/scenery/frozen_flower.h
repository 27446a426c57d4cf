#pragma once
#include "charged_scenery.h"

// Its breath freezes the enemies around it.
class FrozenFlower : public ChargedScenery {
public:
    float timeFreeze = 3, size = 1.3f;
    FIELDS(ChargedScenery, timeFreeze, size)

    float Reach() const override { return size; }

protected:
    void Release() override;
};
