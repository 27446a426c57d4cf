#pragma once
#include "shooting_hero.h"

// The hero Tavish, whom one of his skills enrages. Rage changes the attack clips.
class Tavish : public ShootingHero {
public:
    bool isEnraged = false;
    void StartMeleeAttack() override;
    void StartRangedAttack() override;
    void PlayAttackSound() override { PlaySound(SoundType::ATTACK, m_attackIndex); }

private:
    int m_attackIndex = 0;
};
