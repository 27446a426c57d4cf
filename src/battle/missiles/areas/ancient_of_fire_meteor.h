#pragma once
#include "battle/missiles/guided_bullet.h"

// Falls on a unit, or on the unit's last position if it dies first. The callback gets the position of the impact.
class AncientOfFireMeteor : public GuidedBullet {
public:
    // Without a target it falls on `destination`.
    void Init(float damage, const Vec3& destination, BaseUnit* caster, BaseUnit* target,
              const Delegate<const Vec3&>& onLand);

protected:
    bool UpdateDestination(Vec3& newDestination) override;
    void OnArrive() override;

private:
    Delegate<const Vec3&> m_onLand;
};
