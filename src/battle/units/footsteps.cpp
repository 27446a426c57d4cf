#include "base/sound/sound_manager.h"

// Plays the footsteps of heavy units, whose clips call Step.
class Footsteps : public Component {
    OPERATIONS(Component, Step)
    void Step() { SoundManager::PlaySound("battle/stone_step"); }
};
REGISTER_COMPONENT(Footsteps)
