#include "base/sound/sound_manager.h"

// One hears a giant come.
class Footsteps : public Component {
    OPERATIONS(Component, Step)
    void Step() { SoundManager::PlayMinionWalk(); }
};
REGISTER_COMPONENT(Footsteps)
