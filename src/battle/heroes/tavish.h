#pragma once
#include "shooting_hero.h"

// Tavish. In rage, which one of his skills brings, he fights with other swings.
class Tavish : public ShootingHero {
public:
    bool isEnraged = false;
    void StartMeleeAttack() override;
    void StartRangedAttack() override;
    void PlayAttackSound() override { PlaySound(SoundType::ATTACK, m_attackIndex); }

private:
    int m_attackIndex = 0;
};
