#pragma once
#include "base/sound/sound_choice.h"

// What a tower's crew says on one occasion, written like the enemies' sounds. One voice at a time.
class TowerSound : public SoundChoice {
public:
    void Speak() const;
};
