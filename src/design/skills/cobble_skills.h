#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

struct CobbleSkillData0 : SkillRecord<CobbleSkillData0> {
    float value = 0, region = 0, time = 0;
    void Columns(SkillColumns& read) override {
        read.Shared("value", value);
        read.Shared("region", region);
        read.Shared("time", time);
    }
};
