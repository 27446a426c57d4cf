#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

struct RorySkillData0 : SkillRecord<RorySkillData0> {
    float value = 0, value1 = 0, ratio = 0, region = 0, region1 = 0, time = 0, time1 = 0, range = 0, valuePerTime = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read.Shared("value", value);
        read.Shared("value1", value1);
        read.Shared("ratio", ratio);
        read.Shared("region", region);
        read.Shared("region1", region1);
        read.Shared("time", time);
        read.Shared("time1", time1);
        read.Shared("range", range);
        read.Shared("value_per_time", valuePerTime);  // burning: percent of the victim's full health a second
        read.Shared("damage_type", damageType);
    }
};

struct RorySkillData1 : SkillRecord<RorySkillData1> {
    float value = 0, value1 = 0, region = 0, region1 = 0, time = 0, time1 = 0, maxValue = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read.Shared("value", value);
        read.Shared("value1", value1);
        read.Shared("region", region);
        read.Shared("region1", region1);  // nobody goes by it
        read.Shared("time", time);
        read.Shared("time1", time1);
        read.Shared("max_value", maxValue);
        read.Shared("damage_type", damageType);
    }
};

struct RorySkillData2 : SkillRecord<RorySkillData2> {
    float ratio = 0, ratio1 = 0, value = 0, value1 = 0, region = 0;
    void Columns(SkillColumns& read) override {
        read.Shared("ratio", ratio);
        read.Shared("ratio1", ratio1);
        read.Shared("value", value);
        read.Shared("value1", value1);
        read.Shared("region", region);
    }
};

struct RorySkillData3 : SkillRecord<RorySkillData3> {
    float stack = 0, ratio = 0, time = 0;
    void Columns(SkillColumns& read) override {
        read.Shared("stack", stack);
        read.Shared("ratio", ratio);
        read.Shared("time", time);
    }
};
