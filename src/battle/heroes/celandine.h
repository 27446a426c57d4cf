#pragma once
#include "shooting_hero.h"

// Celandine. Her second skill needs no fight: with nothing else to do she looks whether somebody needs it.
class Celandine : public ShootingHero {
public:
    void UpdateManually() override;

private:
    float m_healCheckDelay = 0;
};
