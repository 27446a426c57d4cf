#pragma once
#include "thrown_bullet.h"

// Comes down where its target will be and hurts all enemies there, its target most. Of small ones nothing is left.
class RockThrow : public ThrownBullet {
public:
    void Init(float damage, float radius, float flightTime, BaseUnit* shooter, BaseUnit* target);

protected:
    void OnLand() override;
    virtual void Strike(BaseUnit& unit);
    float DamageTo(const BaseUnit& unit) const;
    static void ExplodeBody(BaseUnit& unit);  // hides it for as long as it would lie there

private:
    float m_radius = 0;
};
