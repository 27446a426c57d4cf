#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"
#include "stat_bonus_skill.h"

// Local Showers
struct NimbusSkillData0 : SkillRecord<NimbusSkillData0> {
    float damage = 0, resistanceRatio = 0, radius = 0, slowFraction = 0, slowDuration = 0, cooldownReductionPerHit = 0,
          range = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void DescribeColumns(SkillColumns& read) override {
        read.Cooldown();
        read.Unused("delay");
        read("damage", damage, 0);
        read("damage_type", damageType);
        read.Percent("damage_bonus_percent_from_magic_res", resistanceRatio, 1);
        read("region", radius);
        read.Percent("slow_amount", slowFraction, 2);
        read("slow_duration", slowDuration, 3);
        read("cooldown_reduction_per_hit", cooldownReductionPerHit, 4);
        read("range", range);
    }
};

// Barometer: resistance raises damage, and damage raises the critical chance.
struct NimbusSkillData1 : SkillRecord<NimbusSkillData1>, StatBonusSkill {
    float resistanceStep = 0, attackPerResistanceStep = 0;
    float attackStep = 0, critChancePerAttackStep = 0;
    void DescribeColumns(SkillColumns& read) override {
        read("number_magic_res_for_bonus_atk", resistanceStep, 0);
        read("atk_bonus_from_magic_res", attackPerResistanceStep, 1);
        read("number_atk_for_bonus_crit_chance", attackStep, 2);
        read.Percent("crit_chance_bonus_from_atk", critChancePerAttackStep, 3);
    }
    HeroStats ComputeBonus(const HeroStats& total) const override {
        HeroStats bonus;
        bonus.AddDamage(total.resistance / resistanceStep * attackPerResistanceStep);
        const float attack = total.maxRangedDamage + bonus.maxRangedDamage;
        bonus.critChance = std::nearbyint(attack / attackStep * critChancePerAttackStep * 100) / 100;
        return bonus;
    }
};

// Silver Lining
struct NimbusSkillData2 : SkillRecord<NimbusSkillData2> {
    float minHp = 0, immortalDuration = 0, attackBonus = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Cooldown();
        read("min_hp", minHp, 0);
        read("immortal_duration", immortalDuration, 1);
        read.Percent("damage_bonus_percent", attackBonus, 2);
    }
};

// Thunderclap
struct NimbusSkillData3 : SkillRecord<NimbusSkillData3> {
    float baseChance = 0, attackStep = 0, chancePerAttackStep = 0, targetHealthRatio = 0, radius = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void DescribeColumns(SkillColumns& read) override {
        read.Percent("damage_bonus_chance", baseChance, 0);
        read("number_atk_for_damage_bonus", attackStep, 2);
        read.Percent("number_atk_for_damage_bonus_chance", chancePerAttackStep, 1);
        read.Percent("number_target_hp_percent_for_damage_bonus", targetHealthRatio, 3);
        read("damage_type", damageType);
        read("region", radius);
    }
};
