#include "tower_sound.h"

#include "sound/sound_manager.h"

void TowerSound::Speak() const {
    if (const std::string* clip = GetClip()) SoundManager::PlayVoiceSound(*clip);
}
