#pragma once
#include "thrown_bullet.h"

// Flies at one unit and hits nobody else, and him only in the second half of its way. If he is not where he was going
// to be, it sticks in the ground. Spears, knives and axes are arrows, too; `damageType` says how they hurt.
class Arrow : public ThrownBullet {
public:
    std::string hitSound = "battle/arrow_hit";
    FIELDS(ThrownBullet, hitSound)
    // `onFlyFinish` is told whom it hit, or none. `sticks`: a landed one stays for a while.
    void Init(float damage, float flightTime, BaseUnit* shooter, BaseUnit* target, const UnitCallback& onFlyFinish = {},
              bool sticks = true);
    void Init(float flightTime, const Vec3& position);  // hurts nobody

protected:
    void OnFly() override;
    void OnLand() override;
    virtual void Strike(BaseUnit& victim) { AttackAsShooter(victim, {damage, damageType, AttackType::RANGED}); }

private:
    void StartFlight(const Vec3& aim, float flightTime, float height);
    void Finish(BaseUnit* victim);
    UnitCallback m_onFlyFinish;
    bool m_sticks = true;
    float m_targetHeight = 0;  // of its aim above the ground, until it has passed it
};
