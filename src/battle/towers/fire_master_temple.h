#pragma once
#include "mage_tower.h"

// A mage tower with two active skills. Its mage throws a big fire ball at a ground enemy in place of an attack. Between
// two attacks, the mage silences a caster or boss anywhere in range. Clip events end the attack cooldown.
class FireMasterTemple : public MageTower {
public:
    enum { kBigFireBall, kSilence };  // indices in mySkills

    void UpdateManually() override;
    void ReturnToPool() override;
    void EndCooldown(size_t skill);  // also of a skill that finds its victim dead

private:
    BaseUnit* FindSkillTarget(size_t skill) const;  // null if the skill should not be cast now
    bool TryCast();
    Routine CoolingDown(size_t skill, float seconds);
    std::array<RoutineRef, 2> m_cooldowns;  // by skill
};
