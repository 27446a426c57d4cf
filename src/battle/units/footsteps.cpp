#include "base/sound/sound_choice.h"
#include "engine/engine.h"

// Plays the footsteps of heavy units, whose clips call Step.
class Footsteps : public Component {
public:
    SoundChoice sound;
    FIELDS(Component, sound)
    OPERATIONS(Component, Step)
    void Step() { sound.Play(); }
};
REGISTER_COMPONENT(Footsteps)
