#pragma once
#include "shooting_hero.h"

// Tavish. In rage, which one of his skills brings, he fights with other swings.
class Tavish : public ShootingHero {
public:
    bool isRage = false;
    void StartMeleeAttack() override;
    void StartRangeAttack() override;
    void PlayAttackSound() override { PlaySound(SoundType::ATTACK, m_swing); }

private:
    int m_swing = 0;
};
