#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

struct HumphreySkillData0 : SkillRecord<HumphreySkillData0> {
    float value = 0, region = 0, time = 0, range = 0, active = 0, timePerTime = 0;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read.Shared("value", value);
        read.Shared("region", region);
        read.Shared("time", time);
        read.Shared("range", range);                // nobody goes by it: he casts it where he stands
        read.Shared("active", active);              // nobody goes by it
        read.Shared("time_per_time", timePerTime);  // seconds of waiting that each of his kills saves
    }
};

struct HumphreySkillData1 : SkillRecord<HumphreySkillData1> {
    float value = 0, region = 0, time = 0;
    void Columns(SkillColumns& read) override {
        read("value", value, 0, -1);  // the last of so many blows is the one on the ground
        read.Shared("region", region);
        read.Shared("time", time);
    }
};

struct HumphreySkillData2 : SkillRecord<HumphreySkillData2> {
    float ratio = 0, stack = 0;
    void Columns(SkillColumns& read) override {
        read.Percent("ratio", ratio, 1);
        read("stack", stack, 2);
    }
};

struct HumphreySkillData3 : SkillRecord<HumphreySkillData3> {
    float ratio = 0;
    void Columns(SkillColumns& read) override { read.Shared("ratio", ratio); }
};
