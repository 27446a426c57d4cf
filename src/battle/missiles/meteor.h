#pragma once
#include "guided_bullet.h"

// Falls on a place and hurts everybody who is there, or comes there within a moment.
class Meteor : public GuidedBullet {
public:
    // From `direction` above the place; `layer` says whom it hurts. Of the victims' resistance `ignoreResistance` does
    // not count. Survivors burn: each second a part of their full health.
    void Init(const Vec3& destination, const Vec3& startOffset, float damage, float radius, int layer,
              float ignoreResistance = 0, float burnPercent = 0, float burnTime = 0);  // fractions

protected:
    void OnArrive() override;
    void OnTouch(BaseUnit& unit) override;

private:
    int m_layer = 0;
    float m_ignoreResistance = 0, m_burnPercent = 0, m_burnTime = 0;
};
