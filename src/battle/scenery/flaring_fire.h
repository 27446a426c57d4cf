#pragma once
#include "engine/engine.h"
#include "ids/effect_id.h"

// Flames that shoot up at moments that nobody knows before. They hurt nobody.
class FlaringFire : public Component {
public:
    EffectId::Value effect{};
    float minPause = 3, maxPause = 9, size = 1;
    FIELDS(Component, effect, minPause, maxPause, size)

protected:
    void OnEnable() override { ScheduleFlare(); }

private:
    void ScheduleFlare();
    void Flare();
};
