#include "base/sound/sound_manager.h"

// Heavy feet are heard: the unit's clips call each step.
class Footsteps : public Component {
    OPERATIONS(Component, Step)
    void Step() { SoundManager::PlaySound("battle/stone_step"); }
};
REGISTER_COMPONENT(Footsteps)
