#pragma once
#include "battle/missiles/base_bullet.h"
#include "ids/effect_id.h"

// Lets the units that are inside or enter deal more damage and attack faster for a while.
class BerserkArea : public BaseBullet {
public:
    EffectId::Value rage{};  // on each unit
    FIELDS(BaseBullet, rage)
    void Init(float radius, float damageBonus, float speedBonus, float rageTime);  // the bonuses are fractions

protected:
    void OnTouch(BaseUnit& unit) override;

private:
    float m_damageBonus = 0, m_speedBonus = 0, m_rageTime = 0;
};
