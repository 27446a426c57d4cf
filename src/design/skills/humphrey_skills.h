#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

// Clean Slate
struct HumphreySkillData0 : SkillRecord<HumphreySkillData0> {
    float armorBonus = 0, radius = 0, duration = 0, range = 0, cooldownReductionPerKill = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Cooldown();
        read.Shared("value", armorBonus);
        read.Shared("region", radius);
        read.Shared("time", duration);
        read.Shared("range", range);  // no effect: the skill is cast where the hero stands
        read.Unused("active");
        read.Shared("time_per_time", cooldownReductionPerKill);  // seconds
    }
};

// Low Note
struct HumphreySkillData1 : SkillRecord<HumphreySkillData1> {
    float blowCount = 0, radius = 0, stunTime = 0;
    void DescribeColumns(SkillColumns& read) override {
        read("value", blowCount, 0, -1);  // the text shows one less: the last of these blows hits the ground
        read.Shared("region", radius);
        read.Shared("time", stunTime);
    }
};

// Rhythm
struct HumphreySkillData2 : SkillRecord<HumphreySkillData2> {
    float bonusPerStack = 0, maxStacks = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Percent("ratio", bonusPerStack, 1);
        read("stack", maxStacks, 2);
    }
};

// Second Verse
struct HumphreySkillData3 : SkillRecord<HumphreySkillData3> {
    float reviveChance = 0;
    void DescribeColumns(SkillColumns& read) override { read.Shared("ratio", reviveChance); }
};
