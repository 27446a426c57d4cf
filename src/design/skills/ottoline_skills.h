#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

// Thesis
struct OttolineSkillData0 : SkillRecord<OttolineSkillData0> {
    float radius = 0, secondsBetweenUses = 0, maxCharges = 0, baseDamage = 0, attackRatio = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void DescribeColumns(SkillColumns& read) override {
        read.Cooldown();
        read("region", radius);
        read("time_stack", secondsBetweenUses);
        read("stack", maxCharges);
        read("damage_type", damageType);
        read("base_damage", baseDamage, 0);
        read.Percent("base_on_attack", attackRatio, 1);
    }
};

// Circle of Critics
struct OttolineSkillData1 : SkillRecord<OttolineSkillData1> {
    float radius = 0, baseDamage = 0, resistanceRatio = 0, attackBonusByKill = 0, maxAttackBonusStacks = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void DescribeColumns(SkillColumns& read) override {
        read.Cooldown();
        read("region", radius);
        read("base_damage", baseDamage, 0);
        read.Percent("base_on_resistance", resistanceRatio, 1);
        read("atk_bonus_by_kill", attackBonusByKill, 2);
        read("atk_bonus_stack", maxAttackBonusStacks, 3);
        read("damage_type", damageType);
    }
};

// Footnotes
struct OttolineSkillData2 : SkillRecord<OttolineSkillData2> {
    float damage = 0, radius = 0, duration = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void DescribeColumns(SkillColumns& read) override {
        read.Shared("value", damage);
        read.Shared("region", radius);
        read.Shared("damage_type", damageType);
        read.Shared("time", duration);
        read.Unused("time_per_time");
    }
};

// Red Ink
struct OttolineSkillData3 : SkillRecord<OttolineSkillData3> {
    float slowTime = 0, duration = 0, slowFraction = 0, baseChance = 0, chancePerResistanceStep = 0, resistanceStep = 0,
          igniteTime = 0, igniteDamagePerSecond = 0;
    void DescribeColumns(SkillColumns& read) override {
        read("value", slowTime);
        read("time", duration, 0);
        read.Percent("ratio", slowFraction, 1);
        read.Percent("base_probability", baseChance, 2);
        read.Percent("bonus_probability_base_on_resistance", chancePerResistanceStep, 3);
        read("number_resistance_bonus_probability", resistanceStep, 4);
        read("ignite_time", igniteTime, 5);
        read.Percent("ignite_damage_per_second", igniteDamagePerSecond);  // fraction of the target's maximum health
    }
};
