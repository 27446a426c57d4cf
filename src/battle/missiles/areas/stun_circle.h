#pragma once
#include "battle/missiles/base_bullet.h"

// Stuns all units inside it after a delay.
class StunCircle : public BaseBullet {
public:
    void Init(float radius, float stunTime, const Vec3& position, float delay);
    // Damages all enemies in a circle, and stuns the survivors.
    static void Explode(const Vec3& place, float radius, float damage, DamageType type, float stunTime);

private:
    void StunAll();
    float m_radius = 0, m_stunTime = 0;
};
