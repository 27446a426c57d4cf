#include "sheep.h"

#include "base/sound/sound_manager.h"

REGISTER_COMPONENT(Sheep)

void Sheep::HandleTap() {
    Get<Animator>()->Play("attack");
    SoundManager::PlaySound(bleat);
}
