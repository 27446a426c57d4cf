#pragma once
#include "mage_tower.h"

// Its master throws a large pot of fire at those on the ground, in place of a shot. Between two shots he hushes a
// caster or a boss, wherever in the circle, and then goes on with his target. His clips say when he is ready again.
class FireMasterTemple : public MageTower {
public:
    enum { kBigFireBall, kSilence };  // in mySkills

    void UpdateManually() override;
    void ReturnToPool() override;

private:
    BaseUnit* FindSkillTarget(size_t slot) const;  // none: not now
    bool TryCast();
    Routine CoolingDown(size_t slot, float seconds);
};
