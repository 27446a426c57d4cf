#pragma once
#include "base/sound/sound_choice.h"
#include "engine/engine.h"
#include "ids/effect_id.h"

// Rocks in front of a gate. They shake, sink and disappear when the first wave comes from that gate.
class Rockfall : public Component {
public:
    int gate = 2;
    float duration = 8;
    EffectId::Value dust = EffectId::ROCK_HIT;
    SoundChoice sound;
    FIELDS(Component, gate, duration, dust, sound)

protected:
    void OnStart() override;

private:
    void HandleNewWave(int wave);
    Routine Sinking();
};
