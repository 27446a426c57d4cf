#pragma once
#include "guided_bullet.h"

// Follows its target and never misses it. It is over without a hit when the target has left the battle.
class MagicBall : public GuidedBullet {
public:
    MagicBall() { damageType = DamageType::MAGIC; }  // heroes throw theirs with a type of their own
    // `isMarked`: it carries more than damage, and shows it.
    void Init(float damage, BaseUnit* caster, BaseUnit* target, const UnitCallback& onFlyFinish = {},
              bool isMarked = false, float delay = 0);

protected:
    bool UpdateDestination(Vec3& destination) override;
    void OnArrive() override;
    void OnTargetLost() override;

private:
    UnitCallback m_onFlyFinish;  // told whom it hit, or none
};
