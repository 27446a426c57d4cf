#include "tower_sound.h"

#include "base/sound/sound_manager.h"

void TowerSound::Speak() const {
    if (const std::string* clip = GetClip()) SoundManager::PlayVoiceSound(*clip);
}
