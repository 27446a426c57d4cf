#include "sound_choice.h"

#include "base/random.h"
#include "sound_manager.h"

const std::string* SoundChoice::PickSound(int index) const {
    if (sounds.empty() || (chance < 100 && chance <= float(Random::Range(0, 100)))) return nullptr;
    const int count = int(sounds.size());
    // A single sound uses no random number, so that giving a unit a sound changes no battle.
    if (index < 0 || index >= count) index = count > 1 ? Random::Range(0, count) : 0;
    return &sounds[size_t(index)];
}

void SoundChoice::Play(int index) const {
    if (const std::string* clip = PickSound(index)) SoundManager::PlaySound(*clip);
}

void SoundChoice::PlayVoice(int index) const {
    if (const std::string* clip = PickSound(index)) SoundManager::PlayVoiceSound(*clip);
}

bool ReadText(SoundChoice& sounds, std::string_view text, Engine::ReferenceResolver& reader) {
    sounds.chance = 100;
    if (const size_t percent = text.find('%'); percent != text.npos) {
        if (!Engine::ReadText(sounds.chance, text.substr(0, percent), reader)) return false;
        text.remove_prefix(percent + 1);
    }
    return Engine::ReadText(sounds.sounds, text, reader);
}

std::string WriteText(const SoundChoice& sounds) {
    return Engine::WriteText(sounds.chance) + "% " + Engine::WriteText(sounds.sounds);
}
