#pragma once
#include "battle/missiles/base_bullet.h"

// A roar: all of the enemy's side around strike harder and faster for a while.
class BuffDamage : public BaseBullet {
public:
    void Init(float radius, float damagePercent, float speedPercent, float time);  // fractions

protected:
    void OnTouch(BaseUnit& unit) override;

private:
    float m_damagePercent = 0, m_speedPercent = 0, m_time = 0;
};
