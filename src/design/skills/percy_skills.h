#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

// Three of Me
struct PercySkillData0 : SkillRecord<PercySkillData0> {
    float imageTime = 0, imageStrengthPercent = 0, imageDistance = 0, imageCount = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Cooldown();
        read.Shared("time", imageTime);
        read.Shared("ratio", imageStrengthPercent);
        read.Shared("range", imageDistance);
        read.Shared("value", imageCount);
    }
};

// Looking-glass Spin
struct PercySkillData1 : SkillRecord<PercySkillData1> {
    float radius = 0, chance = 0, baseDamage = 0, armorRatio = 0;
    void DescribeColumns(SkillColumns& read) override {
        read("range", radius, 3);
        read.Percent("ratio", chance, 0);
        read("base_damage", baseDamage, 1);
        read.Percent("bonus_damage_base_on_armor", armorRatio, 2);
    }
};

// Good Manners
struct PercySkillData2 : SkillRecord<PercySkillData2> {
    float baseDamageReduction = 0, damageReductionPerEnemy = 0, radius = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Percent("base_reduce_damage", baseDamageReduction, 0);
        read.Percent("reduce_damage_bonus_base_on_each_nearby_enemie", damageReductionPerEnemy, 1);
        read.Fraction("range", radius, 2);
    }
};

// After You
struct PercySkillData3 : SkillRecord<PercySkillData3> {
    float attacksBeforeEffect = 0, armorRatio = 0, stunTime = 0, resistanceBreak = 0, resistanceBreakTime = 0;
    void DescribeColumns(SkillColumns& read) override {
        read("normal_attack_count_effect", attacksBeforeEffect, 0);
        read.Percent("damage_base_on_armor", armorRatio, 1);
        read("stun_time", stunTime, 2);
        read.Percent("resistance_break", resistanceBreak, 3);  // the target takes this much more damage
        read("resistance_break_time", resistanceBreakTime, 4);
        read.Unused("boss_effect_time_percent");  // stuns last half as long on all bosses, see HarmEffect
    }
};
