#pragma once
#include "engine/type.h"

// What a tower's crew says on one occasion: sounds, and the chance in percent that any of them is heard. In templates
// "30% battle/a, battle/b"; without a percentage they always speak.
class TowerSound {
public:
    std::vector<std::string> Audios;
    float ratio = 100;

    const std::string* GetClip(int index = -1) const;  // that one, or any; none when chance is against it
    void Speak() const;                                // unless somebody else speaks
};
bool ReadText(TowerSound& sound, std::string_view text, Engine::Reader& reader);
std::string WriteText(const TowerSound& sound);
