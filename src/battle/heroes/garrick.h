#pragma once
#include "ids/effect_id.h"
#include "shooting_hero.h"

// The hero Garrick, a woodcutter and werewolf. The man throws an axe that returns. The wolf fights in melee only, and
// first attacks the last target of the axe. Garrick always revives as a man.
class Garrick : public ShootingHero {
public:
    std::string wolfFigure;
    Ref<BaseHeroSoundModule> wolfSounds;
    float axeDistance = 3.5f;  // at which the axe turns back
    EffectId::Value clawEffect{}, biteEffect{}, axeEffect{};
    SoundChoice biteSound, axeSound;
    FIELDS(ShootingHero, wolfFigure, wolfSounds, axeDistance, clawEffect, biteEffect, axeEffect, biteSound, axeSound)
    OPERATIONS(ShootingHero, Claw, Bite)

    bool isRunning = false;  // runs instead of walking
    void Transform();
    bool IsWolf() const { return m_isWolf; }
    void Claw();
    void Bite();

    void InitHero(bool isFirst) override;
    void StartMeleeAttack() override;
    void SetAnimation(const std::string& name) override;

protected:
    void OnCreate() override;
    void Shoot(BaseUnit& enemy) override;

private:
    void SetWolf(bool isWolf);
    void PursueLastTarget();
    void OnHitEnemy(BaseUnit* unit);
    void ShowHitEffect(int effect);
    bool m_isWolf = false;
    std::string m_humanFigure;
    Ref<BaseHeroSoundModule> m_humanSounds;
    PooledRef<BaseUnit> m_lastRangedTarget;
};
