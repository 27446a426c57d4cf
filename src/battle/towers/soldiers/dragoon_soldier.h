#pragma once
#include "ranged_soldier.h"

class AvengeSkill;
class CritSkill;

// Shoots first and blocks later. Who has learnt it answers the blow that kills him by rising as a soul, whom nothing
// hurts, until his time is up. Every so many attacks he strikes with all his strength.
class DragoonSoldier : public RangedSoldier {
public:
    OPERATIONS(RangedSoldier, FirstSoulAttack, SecondSoulAttack)
    Ref<AvengeSkill> avengeSkill;
    Ref<CritSkill> critSkill;

    using RangedSoldier::Init;
    void Init(BarrackTower* barracks, const Vec3& rallyPoint, int index) override;
    void UpdateManually() override;
    void Attack() override;
    void RangedAttack() override;
    void FirstSoulAttack();  // a soul strikes twice in one swing, half as hard
    void SecondSoulAttack();
    void UpdateAttackAnimationSpeed() override;
    void KillSoul();  // for good

protected:
    void OnCreate() override;
    void HandleOnTakeDamage(const Hit& hit) override;
    void EscapeDeath() override;
    void SkillAttack() override;
    std::string ChooseAttackClip() const override;
    int MissileId() const override;
};
