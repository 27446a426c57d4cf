#pragma once
#include "engine/type.h"

// The sounds of one occasion, and the chance in percent that any of them is heard. In templates:
// "60% battle/die_orc_1, battle/die_orc_2"; without a percentage they always play.
class SoundChoice {
public:
    std::vector<std::string> audios;
    float ratio = 100;

    const std::string* GetClip(int index = -1) const;  // that one, or any; none when chance is against it
    void Play(int index = -1) const;
    void Speak(int index = -1) const;  // words: only when nobody else speaks
};
bool ReadText(SoundChoice& sounds, std::string_view text, Engine::Reader& reader);
std::string WriteText(const SoundChoice& sounds);
