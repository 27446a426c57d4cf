#pragma once
#include "base_skill.h"

// What one unit has made of a skill.
struct UnitSkill {
    Ref<BaseSkill> skill;
    bool isReady = true;  // may be cast now
    int level = -1;       // not learnt yet
    RECORD_FIELDS(skill)
    bool IsUnlocked() const { return level >= 0; }
    template<class T>
    const T* FindUnlocked() const {  // the skill, if it is that one and learnt: then `level` is an index of its numbers
        return IsUnlocked() && skill ? skill->As<T>() : nullptr;
    }
};
