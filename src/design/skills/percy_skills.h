#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

struct PercySkillData0 : SkillRecord<PercySkillData0> {
    float time = 0, ratio = 0, range = 0, value = 0;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read.Shared("time", time);
        read.Shared("ratio", ratio);
        read.Shared("range", range);
        read.Shared("value", value);
    }
};

struct PercySkillData1 : SkillRecord<PercySkillData1> {
    float range = 0, ratio = 0, baseDamage = 0, bonusDamageBaseOnArmor = 0;
    void Columns(SkillColumns& read) override {
        read("range", range, 3);
        read.Percent("ratio", ratio, 0);
        read("base_damage", baseDamage, 1);
        read.Percent("bonus_damage_base_on_armor", bonusDamageBaseOnArmor, 2);
    }
};

struct PercySkillData2 : SkillRecord<PercySkillData2> {
    float baseReduceDamage = 0, reduceDamageBonusForEachNearbyEnemy = 0, range = 0;
    void Columns(SkillColumns& read) override {
        read.Percent("base_reduce_damage", baseReduceDamage, 0);
        read.Percent("reduce_damage_bonus_base_on_each_nearby_enemie", reduceDamageBonusForEachNearbyEnemy, 1);
        read.Fraction("range", range, 2);
    }
};

struct PercySkillData3 : SkillRecord<PercySkillData3> {
    float normalAttackCountEffect = 0, damageBaseOnArmor = 0, stunTime = 0, resistanceBreak = 0,
          resistanceBreakTime = 0, bossEffectTimePercent = 0;
    void Columns(SkillColumns& read) override {
        read("normal_attack_count_effect", normalAttackCountEffect, 0);
        read.Percent("damage_base_on_armor", damageBaseOnArmor, 1);
        read("stun_time", stunTime, 2);
        read.Percent("resistance_break", resistanceBreak, 3);  // so much more damage of every kind
        read("resistance_break_time", resistanceBreakTime, 4);
        // Nobody goes by it: stuns last half as long on every boss, see HarmEffect.
        read.Percent("boss_effect_time_percent", bossEffectTimePercent);
    }
};
