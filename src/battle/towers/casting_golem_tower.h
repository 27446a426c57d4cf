#pragma once
#include "golem_tower.h"

// A golem who casts what he has learnt himself. He does it between two throws, so that it costs him none. The clip of a
// skill does all: its events call the work, and then ReadyToAttack, before which he throws nothing.
class CastingGolemTower : public GolemTower {
public:
    OPERATIONS(GolemTower, EndAttackCooldown)

protected:
    template<class T>
    const T* FindReadySkill(size_t skill) const {  // learnt and ready
        return skill < mySkills.size() && mySkills[skill].isReady ? mySkills[skill].FindUnlocked<T>() : nullptr;
    }
    bool IsBetweenThrows() const { return CanAttack() && !(myAnim && myAnim->IsPlaying("attack")); }
    void Cast(size_t skill);
    void StartCooldown(size_t skill);  // not ready before its cooldown is over

private:
    Routine CoolingDown(size_t skill);
};
