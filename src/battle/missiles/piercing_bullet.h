#pragma once
#include "guided_bullet.h"

// Flies straight on and cuts everybody on its way, each once. What it does besides is up to who sent it, who is told
// before each cut. With no damage of its own he does it all. Its target is the one whom it leaves alone. In the end it
// lies on the ground for a moment.
class PiercingBullet : public GuidedBullet {
public:
    using HitCallback = Delegate<const Hit&>;
    float flyDistance = 0;  // from where it starts; 0: to its aim
    FIELDS(GuidedBullet, flyDistance)
    void Init(float damage, const Vec3& aim, BaseUnit* caster, const HitCallback& onHitEnemy = {}, float size = 1);

protected:
    void OnCreate() override;
    void OnTouch(BaseUnit& unit) override;
    void OnArrive() override;

private:
    HitCallback m_onHitEnemy;
    float m_radius = 0;  // at size 1
};
