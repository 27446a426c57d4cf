#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

// Hammerfall
struct BramSkillData0 : SkillRecord<BramSkillData0> {
    float baseDamage = 0, attackRatio = 0, radius = 0, stunTime = 0, cooldownReductionPerHit = 0, range = 0,
          minCooldown = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Cooldown();
        read("base_damage", baseDamage, 0);
        read.Percent("bonus_damage_base_on_attack", attackRatio, 1);
        read("region", radius, 2);
        read("stun_time", stunTime, 3);
        read("cooldown_reduce_per_hit_unit", cooldownReductionPerHit, 4);
        read("range", range);
        read("min_cooldown_time", minCooldown);
    }
};

// Ringing Blow
struct BramSkillData1 : SkillRecord<BramSkillData1> {
    float damage = 0, radius = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Shared("value", damage);
        read.Shared("region", radius);
    }
};

// Good Night
struct BramSkillData2 : SkillRecord<BramSkillData2> {
    float killChance = 0, healedFraction = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Percent("ratio", killChance, 0);
        read.Percent("healing_missing_health_percent", healedFraction, 1);
    }
};

// Drum of Home
struct BramSkillData3 : SkillRecord<BramSkillData3> {
    float speedPercent = 0, duration = 0, radius = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Cooldown();
        read.Shared("value", speedPercent);
        read.Shared("time", duration);
        read.Shared("region", radius);
    }
};
