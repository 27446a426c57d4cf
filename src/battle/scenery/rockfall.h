#pragma once
#include "engine/engine.h"
#include "ids/effect_id.h"

// Rocks that lie before a gate. They tremble, sink and are gone when the first wave comes from there.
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
