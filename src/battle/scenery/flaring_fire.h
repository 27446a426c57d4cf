#pragma once
#include "engine/engine.h"
#include "ids/effect_id.h"

// Harmless flames that flare up at random moments.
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
