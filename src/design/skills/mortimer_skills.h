#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

// Evening Bell
struct MortimerSkillData0 : SkillRecord<MortimerSkillData0> {
    float range = 0, radius = 0, duration = 0, damagePerTick = 0, tickInterval = 0, healRatio = 0, slowFraction = 0,
          cooldownReductionPerHit = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Cooldown();
        read("range", range);  // unused: the skill has no target position
        read("region", radius);
        read("time", duration, 0);
        read("value_per_time", damagePerTick);
        read("time_per_time", tickInterval);
        read.Percent("ratio", healRatio, 3);
        read.Percent("ratio1", slowFraction, 2);
        read("cooldown_reduction_per_hit", cooldownReductionPerHit, 4);
    }
    std::vector<float> ShownValues(int textIndex) const override {  // shows the total damage over the duration
        if (textIndex != 1) return ISkillData::ShownValues(textIndex);
        std::vector<float> values = ColumnValues("value_per_time");
        for (size_t i = 0; i < values.size(); ++i)
            values[i] *= ColumnValues("time")[i] / ColumnValues("time_per_time")[i];
        return values;
    }
};

// Night Shift
struct MortimerSkillData1 : SkillRecord<MortimerSkillData1> {
    float radius = 0, reviveChance = 0, maxSkeletons = 0, skeletonTime = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Shared("region", radius);
        read.Shared("ratio", reviveChance);
        read.Shared("max_value", maxSkeletons);  // at a time; also how many small skeletons come before a big one
        read.Shared("time", skeletonTime);
    }
};

// Cold Breath
struct MortimerSkillData2 : SkillRecord<MortimerSkillData2> {
    float chance = 0, bonusDamage = 0, radius = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Shared("ratio", chance);
        read.Shared("value", bonusDamage);
        read.Shared("region", radius);
    }
};

// Long Memory
struct MortimerSkillData3 : SkillRecord<MortimerSkillData3> {
    float damagePerStack = 0, maxStacks = 0, healthRatioPerStack = 0;
    void DescribeColumns(SkillColumns& read) override {
        read("value", damagePerStack, 0);
        read("max_stacks", maxStacks, 2);
        read.Percent("atk_bonus_from_hp_percent", healthRatioPerStack, 1);
    }
};
