#pragma once
#include "battle/missiles/base_bullet.h"

// A circle that calls back when units enter or leave it. It does no damage itself.
class CircleColliderBullet : public BaseBullet {
public:
    void Init(float radius, float lifetime, const Vec3& position, const UnitCallback& onEnter,
              const UnitCallback& onLeave, int layer);

protected:
    void OnTouch(BaseUnit& unit) override { m_onEnter(&unit); }
    void OnLeave(BaseUnit& unit) override { m_onLeave(&unit); }

private:
    UnitCallback m_onEnter, m_onLeave;
};
