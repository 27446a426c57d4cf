#pragma once
#include "engine/engine.h"
#include "ids/effect_id.h"

// Rocks in front of a gate. They shake, sink and disappear when the first wave comes from that gate.
class Rockfall : public Component {
public:
    int gate = 2;
    float duration = 8;
    EffectId::Value dust = EffectId::ROCK_HIT;
    FIELDS(Component, gate, duration, dust)

protected:
    void OnStart() override;

private:
    void HandleNewWave(int wave);
    Routine Sinking();
};
