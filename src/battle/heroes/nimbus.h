#pragma once
#include "shooting_hero.h"

// The hero Master Nimbus, whose skill Silver Lining saves him from a deadly hit if it is ready.
class Nimbus : public ShootingHero {
protected:
    void EscapeDeath() override;
};
