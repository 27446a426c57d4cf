#pragma once
#include "battle/missiles/base_bullet.h"

// After a delay it stuns everybody who is in it at that moment.
class StunCircle : public BaseBullet {
public:
    void Init(float radius, float stunTime, const Vec3& position, float delay);

private:
    void StunAll();
    float m_radius = 0, m_stunTime = 0;
};
