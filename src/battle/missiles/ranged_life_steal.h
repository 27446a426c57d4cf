#pragma once
#include "curved_bullet.h"

// Carries what was taken from a victim back to the shooter, who is healed by it.
class RangedLifeSteal : public CurvedBullet {
public:
    void Init(float healing, int side, BaseUnit* shooter, const Vec3& destination);

protected:
    void OnArrive() override;
};
