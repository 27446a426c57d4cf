#pragma once
#include "engine/type.h"

// A list of alternative sounds, and the chance in percent that one of them plays. In templates:
// "60% battle/die_orc_1, battle/die_orc_2". Without a percentage, a sound always plays.
class SoundChoice {
public:
    std::vector<std::string> sounds;
    float chance = 100;

    const std::string* PickSound(int index = -1) const;  // -1: a random sound; null if the chance fails
    void Play(int index = -1) const;
    void PlayVoice(int index = -1) const;  // on the voice channel, unless it is busy
};
bool ReadText(SoundChoice& sounds, std::string_view text, Engine::ReferenceResolver& reader);
std::string WriteText(const SoundChoice& sounds);
