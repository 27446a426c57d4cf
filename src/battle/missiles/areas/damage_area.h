#pragma once
#include "battle/missiles/base_bullet.h"

// Hurts each unit that is in it, or comes into it, while it is there. Its kinds differ in shape only.
class DamageArea : public BaseBullet {
public:
    void PushBulletToPool() override;
    void InitEffect() { ShowHit(GetNode().Position()); }  // what it looks like

protected:
    // There at once; goes a moment after the delay.
    void Arm(float damage, DamageType type, AttackType kind, const Vec3& position, BaseUnit* shooter, BaseUnit* target,
             const UnitCallback& onHit, float timeDelay, bool canCrit, const Delegate<>& onComplete, int layer,
             bool ignoreFly);
    void OnTouch(BaseUnit& unit) override;
    Collider& Shape() const { return *Get<Collider>(); }

private:
    UnitCallback m_onHit;
    Delegate<> m_onComplete;
    bool m_canCrit = false, m_ignoreFly = false;
};
