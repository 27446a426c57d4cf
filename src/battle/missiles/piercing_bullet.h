#pragma once
#include "guided_bullet.h"

// Flies straight on and hits each enemy on its way once. It calls `onHitEnemy` before each hit. If its damage is 0, it
// only makes these calls. It ignores `target`, so that a blade can start inside an enemy that was just hit.
class PiercingBullet : public GuidedBullet {
public:
    using HitCallback = Delegate<const Hit&>;
    // The bullet flies at chest height, but units collide at their feet.
    static constexpr Vec2 kChestOffset{0, 0.3f};
    float flyDistance = 0;  // from the start; 0: only to the aimed position
    FIELDS(GuidedBullet, flyDistance)
    void Init(float damage, const Vec3& aim, BaseUnit* caster, const HitCallback& onHitEnemy = {}, float size = 1);

protected:
    void OnCreate() override;
    void OnTouch(BaseUnit& unit) override;
    void OnArrive() override;

private:
    HitCallback m_onHitEnemy;
    float m_radius = 0;  // the template's radius, for size 1
};
