#pragma once
#include "battle/enemies/enemy_sounds.h"

// What a tower's crew says on one occasion, written like the enemies' sounds. One voice at a time.
class TowerSound : public EnemySounds {
public:
    void Speak() const;
};
