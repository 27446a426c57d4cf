#pragma once
#include "base_enemy.h"

// An enemy that stops to shoot at units in its range, and walks on when none is left. It fights a blocker hand to hand
// and does not shoot meanwhile. It only shoots once it is well inside the map. A flyer moves on after some shots:
// soldiers cannot reach it, and as new soldiers keep coming, it would never leave.
class BaseRangedEnemy : public BaseEnemy {
public:
    SoundChoice attackRangeSounds;
    Vec2 firePoint;  // where missiles start; for a figure that faces left
    FIELDS(BaseEnemy, attackRangeSounds, firePoint)
    OPERATIONS(BaseEnemy, RangedAttack)

    PooledRef<BaseUnit> rangedTarget;  // the unit it shoots at
    PooledRef<BaseUnit> shotTarget;    // the target of the current shot; only bosses change it until the missile leaves

    using BaseEnemy::Init;
    void Init(const LaneRef& startLane) override;
    void HandleOnGetKilled(const Hit& hit) override;
    void CancelCombat() override;
    void ReturnToStart() override;
    bool IsTarget(const BaseUnit* unit) const override { return unit && (target == unit || rangedTarget == unit); }
    void OnUnitEnteredRange(BaseUnit* unit) override;
    void OnUnitLeftRange(BaseUnit* unit) override;
    void RangedAttack();  // called by the clip when the missile leaves
    Vec3 GetFirePoint() const { return FigurePoint(firePoint); }

protected:
    void OnBlocked() override;
    void PlayAttackSound() override {  // shots play attackRangeSounds instead
        if (target) BaseEnemy::PlayAttackSound();
    }
    void Strike() override;
    void Walk() override;
    virtual void Shoot(BaseUnit* /*unit*/, float /*damage*/) {}

private:
    void Aim();  // at rangedTarget
    void RetargetOrWalkOn();
    void SetDetecting(bool isOn);
    void ResumeFlight();
    void ResumeDetection();
    bool m_isOnMap = false;
    int m_shots = 0;  // shots since it stopped walking
};
