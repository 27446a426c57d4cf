#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

struct MortimerSkillData0 : SkillRecord<MortimerSkillData0> {
    float range = 0, region = 0, time = 0, valuePerTime = 0, timePerTime = 0, ratio = 0, ratio1 = 0,
          cooldownReductionPerHit = 0;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read("range", range);  // nobody goes by it: he casts it where he stands
        read("region", region);
        read("time", time, 0);
        read("value_per_time", valuePerTime);
        read("time_per_time", timePerTime);
        read.Percent("ratio", ratio, 3);
        read.Percent("ratio1", ratio1, 2);
        read("cooldown_reduction_per_hit", cooldownReductionPerHit, 4);
    }
    std::vector<float> Shown(int place) const override {  // the damage of the whole time
        if (place != 1) return ISkillData::Shown(place);
        std::vector<float> values = Values("value_per_time");
        for (size_t i = 0; i < values.size(); ++i) values[i] *= Values("time")[i] / Values("time_per_time")[i];
        return values;
    }
};

struct MortimerSkillData1 : SkillRecord<MortimerSkillData1> {
    float region = 0, ratio = 0, maxValue = 0, time = 0;
    void Columns(SkillColumns& read) override {
        read.Shared("region", region);
        read.Shared("ratio", ratio);
        read.Shared("max_value", maxValue);  // friends at a time; after so many small ones comes a big one
        read.Shared("time", time);
    }
};

struct MortimerSkillData2 : SkillRecord<MortimerSkillData2> {
    float ratio = 0, value = 0, region = 0;
    void Columns(SkillColumns& read) override {
        read.Shared("ratio", ratio);
        read.Shared("value", value);
        read.Shared("region", region);
    }
};

struct MortimerSkillData3 : SkillRecord<MortimerSkillData3> {
    float value = 0, stacks = 0, attackBonuses = 0;
    void Columns(SkillColumns& read) override {
        read("value", value, 0);
        read("max_stacks", stacks, 2);
        read.Percent("atk_bonus_from_hp_percent", attackBonuses, 1);
    }
};
