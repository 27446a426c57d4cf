#pragma once
#include "curved_bullet.h"

// Flies from the victim back to the shooter and heals the shooter.
class LifeStealWisp : public CurvedBullet {
public:
    void Init(float healing, int side, BaseUnit* shooter, const Vec3& destination);

protected:
    void OnArrive() override;

private:
    bool m_showsHit = false;
};
