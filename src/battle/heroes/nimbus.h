#pragma once
#include "shooting_hero.h"

// Master Nimbus. What would fell him may leave him standing, if his third skill is ready.
class Nimbus : public ShootingHero {
protected:
    void EscapeDeath() override;
};
