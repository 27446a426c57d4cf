#pragma once
#include "base_skill.h"

// One unit's progress in a skill.
struct UnitSkill {
    Ref<BaseSkill> skill;
    bool isReady = true;  // may be cast now
    int level = -1;       // -1: not learnt yet
    RECORD_FIELDS(skill)
    bool IsUnlocked() const { return level >= 0; }
    template<class T>
    const T* FindUnlocked() const {  // null unless the skill is learnt and a T; `level` is a valid index then
        return IsUnlocked() && skill ? skill->As<T>() : nullptr;
    }
};
