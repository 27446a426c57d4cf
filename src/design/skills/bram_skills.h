#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

struct BramSkillData0 : SkillRecord<BramSkillData0> {
    float baseDamage = 0, bonusDamageBaseOnAttack = 0, region = 0, stunTime = 0, cooldownReducePerHitUnit = 0,
          range = 0, minCoolDownTime = 0;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read("base_damage", baseDamage, 0);
        read.Percent("bonus_damage_base_on_attack", bonusDamageBaseOnAttack, 1);
        read("region", region, 2);
        read("stun_time", stunTime, 3);
        read("cooldown_reduce_per_hit_unit", cooldownReducePerHitUnit, 4);
        read("range", range);
        read("min_cooldown_time", minCoolDownTime);
    }
};

struct BramSkillData1 : SkillRecord<BramSkillData1> {
    float value = 0, region = 0;
    void Columns(SkillColumns& read) override {
        read.Shared("value", value);
        read.Shared("region", region);
    }
};

struct BramSkillData2 : SkillRecord<BramSkillData2> {
    float ratio = 0, healingMissingHealthPercent = 0;
    void Columns(SkillColumns& read) override {
        read.Percent("ratio", ratio, 0);
        read.Percent("healing_missing_health_percent", healingMissingHealthPercent, 1);
    }
};

struct BramSkillData3 : SkillRecord<BramSkillData3> {
    float value = 0, time = 0, region = 0;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read.Shared("value", value);
        read.Shared("time", time);
        read.Shared("region", region);
    }
};
