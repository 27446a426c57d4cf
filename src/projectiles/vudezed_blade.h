#pragma once
#include "guided_bullet.h"

// A blade that flies straight on, past its aim, and cuts everybody on its way. In the end it lies on the ground. Each
// cut gives its owner back what she steals of life.
class VudezedBlade : public GuidedBullet {
public:
    using HitCallback = Delegate<float, DamageType, AttackType, BaseUnit*, BaseUnit*>;  // as for all blows; before it
    float flyDistance = 5;
    FIELDS(GuidedBullet, flyDistance)
    void Init(float damage, const Vec3& aim, BaseUnit* caster, const HitCallback& onHitEnemy);

protected:
    void OnTouch(BaseUnit& unit) override;
    void OnArrive() override;

private:
    HitCallback m_onHitEnemy;
};
