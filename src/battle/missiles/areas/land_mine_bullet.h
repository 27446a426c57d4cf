#pragma once
#include "battle/missiles/base_bullet.h"

// Lies on the road, arms itself, and goes off under the first who does not fly: it hurts and stuns all around.
class LandMineBullet : public BaseBullet {
public:
    // `takePercentHp`: this part of the victims' full health on top. `percentDead`: whoever has less than this part
    // left is dead, unless he is a boss.
    void SetData(const Vec3& position, float blastRadius, float triggerRadius, float damage, DamageType type,
                 float stunTime, float healthDamageFraction, float killThreshold);

protected:
    void OnTouch(BaseUnit& unit) override;

private:
    void Arm();
    void Explode();
    void KillIfWeak(BaseUnit* unit);
    float m_radius = 0, m_stunTime = 0, m_healthDamageFraction = 0, m_killThreshold = 0;
};
