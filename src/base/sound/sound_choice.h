#pragma once
#include "engine/type.h"

// The sounds of one occasion, and the chance in percent that any of them is heard. In templates:
// "60% battle/die_orc_1, battle/die_orc_2"; without a percentage they always play.
class SoundChoice {
public:
    std::vector<std::string> sounds;
    float chance = 100;

    const std::string* PickSound(int index = -1) const;  // that one, or any; none when chance is against it
    void Play(int index = -1) const;
    void PlayVoice(int index = -1) const;  // words: only when nobody else speaks
};
bool ReadText(SoundChoice& sounds, std::string_view text, Engine::ReferenceResolver& reader);
std::string WriteText(const SoundChoice& sounds);
