#pragma once
#include "ranged_soldier.h"

class AvengeSkill;
class CritSkill;

// A soldier with a ranged attack. AvengeSkill lets a dying dragoon fight on as an invulnerable soul for a while.
// After every few attacks, CritSkill plays a critical one.
class DragoonSoldier : public RangedSoldier {
public:
    OPERATIONS(RangedSoldier, FirstSoulAttack, SecondSoulAttack)
    Ref<AvengeSkill> avengeSkill;
    Ref<CritSkill> critSkill;

    using RangedSoldier::Init;
    void Init(BarrackTower* barracks, const Vec3& rallyPoint, int index) override;
    void UpdateManually() override;
    void SetAnimation(const std::string& trigger) override;
    void Attack() override;
    void RangedAttack() override;
    void FirstSoulAttack();  // a soul's clip hits twice, with half the damage each
    void SecondSoulAttack();
    void UpdateAttackAnimationSpeed() override;
    void KillSoul();  // even though a soul takes no damage

protected:
    void OnCreate() override;
    void HandleOnTakeDamage(const Hit& hit) override;
    void EscapeDeath() override;
    void SkillAttack() override;
    std::string ChooseAttackClip() const override;
    int MissileId() const override;
};
