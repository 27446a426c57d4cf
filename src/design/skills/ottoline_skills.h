#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

struct OttolineSkillData0 : SkillRecord<OttolineSkillData0> {
    float region = 0, timeStack = 0, stack = 0, baseDamage = 0, baseOnAttack = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read("region", region);
        read("time_stack", timeStack);
        read("stack", stack);
        read("damage_type", damageType);
        read("base_damage", baseDamage, 0);
        read.Percent("base_on_attack", baseOnAttack, 1);
    }
};

struct OttolineSkillData1 : SkillRecord<OttolineSkillData1> {
    float region = 0, baseDamage = 0, baseOnResistance = 0, attackBonusByKill = 0, attackBonusStack = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read("region", region);
        read("base_damage", baseDamage, 0);
        read.Percent("base_on_resistance", baseOnResistance, 1);
        read("atk_bonus_by_kill", attackBonusByKill, 2);
        read("atk_bonus_stack", attackBonusStack, 3);
        read("damage_type", damageType);
    }
};

struct OttolineSkillData2 : SkillRecord<OttolineSkillData2> {
    float value = 0, region = 0, time = 0, timePerTime = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void Columns(SkillColumns& read) override {
        read.Shared("value", value);
        read.Shared("region", region);
        read.Shared("damage_type", damageType);
        read.Shared("time", time);
        read.Shared("time_per_time", timePerTime);  // nobody goes by it
    }
};

struct OttolineSkillData3 : SkillRecord<OttolineSkillData3> {
    float value = 0, time = 0, ratio = 0, baseProbability = 0, bonusProbabilityBaseOnResistance = 0,
          numberResistanceBonusProbability = 0, igniteTime = 0, igniteDamagePerSecond = 0;
    void Columns(SkillColumns& read) override {
        read("value", value);
        read("time", time, 0);
        read.Percent("ratio", ratio, 1);
        read.Percent("base_probability", baseProbability, 2);
        read.Percent("bonus_probability_base_on_resistance", bonusProbabilityBaseOnResistance, 3);
        read("number_resistance_bonus_probability", numberResistanceBonusProbability, 4);
        read("ignite_time", igniteTime, 5);
        read.Percent("ignite_damage_per_second", igniteDamagePerSecond);  // of the victim's full health
    }
};
