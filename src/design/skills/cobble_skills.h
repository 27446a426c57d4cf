#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

// Unveiling
struct CobbleSkillData0 : SkillRecord<CobbleSkillData0> {
    float damage = 0, radius = 0, stunTime = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Shared("value", damage);
        read.Shared("region", radius);
        read.Shared("time", stunTime);
    }
};
