#pragma once
#include "guided_bullet.h"

// Follows its target and always hits, unless the target has left the battle.
class MagicBall : public GuidedBullet {
public:
    MagicBall() { damageType = DamageType::MAGIC; }  // heroes set another type
    void Init(float damage, BaseUnit* caster, BaseUnit* target, const UnitCallback& onFlightEnd = {},
              bool isLarge = false, float delay = 0);

protected:
    bool UpdateDestination(Vec3& destination) override;
    void OnArrive() override;
    void OnTargetLost() override;

private:
    UnitCallback m_onFlightEnd;  // gets the unit that was hit, or null
};
