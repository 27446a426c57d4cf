#pragma once
#include "battle/missiles/base_bullet.h"

// Takes a share of the full health of all units inside. The callback gets each unit before it is hit.
class HealthPercentCircle : public BaseBullet {
public:
    // `healthFraction`: the share of the full health; 0: no damage, only the callback. `duration` 0: a moment.
    void Init(const Vec3& position, float radius, float healthFraction, const UnitCallback& onBeforeDamage,
              float duration = 0);

protected:
    void OnTouch(BaseUnit& unit) override;

private:
    UnitCallback m_onBeforeDamage;
    float m_healthFraction = 0;
};
