#pragma once
#include "base_enemy.h"

// Stops for whoever comes into its range and shoots at him; walks on when nobody is left. Somebody who blocks it is
// fought hand to hand, and nobody else meanwhile. At the gate it does not shoot yet. A flyer moves on after some shots:
// soldiers cannot reach it and new ones keep coming, so that both would stay there for ever.
class BaseRangedEnemy : public BaseEnemy {
public:
    SoundChoice attackRangeSounds;
    Vec2 firePoint;  // on its figure, as it faces left: where its missiles begin
    FIELDS(BaseEnemy, attackRangeSounds, firePoint)
    OPERATIONS(BaseEnemy, RangedAttack)

    PooledRef<BaseUnit> rangedTarget;  // whom it shoots at
    PooledRef<BaseUnit> shotTarget;    // whom the missile in its hands is meant for

    using BaseEnemy::Init;
    void Init(const LaneRef& startLane) override;
    void HandleOnGetKilled(const Hit& hit) override;
    void OnCancelCombat() override;
    bool IsTarget(const BaseUnit* unit) const override { return unit && (target == unit || rangedTarget == unit); }
    void OnDetectEnemyInRange(BaseUnit* unit) override;
    void OnEnemyGetOutRange(BaseUnit* unit) override;
    void RangedAttack();  // the missile leaves its hands
    Vec3 GetFirePoint() const { return FigurePoint(firePoint); }

protected:
    void OnBlocked() override;
    void OnCreate() override;
    void PlayAttackSound() override {  // shots have sounds of their own
        if (target) BaseEnemy::PlayAttackSound();
    }
    void Strike() override;
    void Walk() override;
    virtual void Shoot(BaseUnit* /*unit*/, float /*damage*/) {}

private:
    void FindEnemy();
    void SetDetecting(bool isOn);
    void ResumeFlight();
    void ResumeDetection();
    bool m_isOnMap = false;
    int m_shots = 0;  // from this place
};
