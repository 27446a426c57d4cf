#pragma once
#include "shooting_hero.h"

// The heroine Celandine, who also plays her healing skill outside of fights, whenever an ally needs it.
class Celandine : public ShootingHero {
public:
    void UpdateManually() override;

private:
    float m_healCheckDelay = 0;
};
