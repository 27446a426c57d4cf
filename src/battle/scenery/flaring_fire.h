#pragma once
#include "engine/engine.h"
#include "ids/effect_id.h"

// Flames that shoot up at moments that nobody knows before. They hurt nobody.
class FlaringFire : public Component {
public:
    EffectId::Value effect{};
    float timeRandomMin = 3, timeRandomMax = 9, size = 1;
    FIELDS(Component, effect, timeRandomMin, timeRandomMax, size)

protected:
    void OnEnable() override { Wait(); }

private:
    void Wait();
    void Flare();
};
