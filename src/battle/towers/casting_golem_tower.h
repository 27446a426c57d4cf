#pragma once
#include "golem_tower.h"

// A golem tower that casts its own skills, always between two throws. Events of the skill's clip call the skill's
// operation and then EndAttackCooldown. Until then the golem does not throw.
class CastingGolemTower : public GolemTower {
public:
    OPERATIONS(GolemTower, EndAttackCooldown)

protected:
    template<class T>
    const T* FindReadySkill(size_t skill) const {  // null if locked or cooling down
        return skill < mySkills.size() && mySkills[skill].isReady ? mySkills[skill].FindUnlocked<T>() : nullptr;
    }
    bool IsBetweenThrows() const { return IsFreeToAttack() && !(myAnim && myAnim->IsPlaying("attack")); }
    void Cast(size_t skill);
    void StartCooldown(size_t skill);

private:
    Routine CoolingDown(size_t skill);
};
