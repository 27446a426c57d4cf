#pragma once
#include "battle/missiles/base_bullet.h"

// Takes a part of the full health of everybody who is in it. Its owner sees each of them before he is hit.
class HealthPercentCircle : public BaseBullet {
public:
    // `hpPercent`: a fraction; 0: only the owner acts.
    void Init(const Vec3& position, float radius, float healthFraction, const UnitCallback& onBeforeDamage);

protected:
    void OnTouch(BaseUnit& unit) override;

private:
    UnitCallback m_onBeforeDamage;
    float m_healthFraction = 0;
};
