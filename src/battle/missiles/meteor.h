#pragma once
#include "guided_bullet.h"

// Falls on a place and damages the units that are there or enter within a moment.
class Meteor : public GuidedBullet {
public:
    // The meteor starts at `destination` + `startOffset`. `layer` decides which units it touches. `ignoredResistance`
    // is the share of resistance that does not count. `burnFraction` is the share of full health that survivors lose
    // each second.
    void Init(const Vec3& destination, const Vec3& startOffset, float damage, float radius, int layer,
              float ignoredResistance = 0, float burnFraction = 0, float burnTime = 0);

protected:
    void OnArrive() override;
    void OnTouch(BaseUnit& unit) override;

private:
    int m_layer = 0;
    float m_ignoredResistance = 0, m_burnFraction = 0, m_burnTime = 0;
};
