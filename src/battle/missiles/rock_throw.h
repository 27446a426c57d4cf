#pragma once
#include "thrown_bullet.h"

// Lands where the target is expected and damages all enemies there, the target most. Killed tiny enemies explode.
class RockThrow : public ThrownBullet {
public:
    void Init(float damage, float radius, float flightTime, BaseUnit* shooter, BaseUnit* target);

protected:
    void OnLand() override;
    virtual void Strike(BaseUnit& unit);
    float DamageTo(const BaseUnit& unit) const;
    static void ExplodeBody(BaseUnit& unit);  // hides the corpse behind an explosion

private:
    float m_radius = 0;
};
