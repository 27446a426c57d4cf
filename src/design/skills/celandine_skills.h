#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

// Up You Get
struct CelandineSkillData0 : SkillRecord<CelandineSkillData0> {
    float radius = 0, duration = 0, attackBonus = 0, lifeStealBonus = 0, range = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Cooldown();
        read("area_of_effect", radius);
        read("duration", duration, 0);
        read.Percent("bonus_attack_percent", attackBonus, 1);
        read.Percent("bonus_life_steal_percent", lifeStealBonus, 2);
        read("range", range);
    }
};

// Warm Milk
struct CelandineSkillData1 : SkillRecord<CelandineSkillData1> {
    float radius = 0, healAmount = 0, ownHealthRatio = 0, lowHealthFraction = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Cooldown();
        read("area_of_effect", radius);
        read("hp_heal_amount", healAmount, 0);
        read.Percent("bonus_hp_heal_amount_percent", ownHealthRatio, 1);
        read.Percent("health_percent_condition", lowHealthFraction);
    }
};

// Encouragement
struct CelandineSkillData2 : SkillRecord<CelandineSkillData2> {
    float radius = 0, critChanceBonus = 0;
    float critDamageBonus = 0;  // in percent
    void DescribeColumns(SkillColumns& read) override {
        read("area_of_effect", radius);
        read.Percent("bonus_crit_chance", critChanceBonus, 0);
        read("bonus_crit_damage", critDamageBonus, 1);
    }
};

// Pollen Ball
struct CelandineSkillData3 : SkillRecord<CelandineSkillData3> {
    float damage = 0, radius = 0, slowFraction = 0, healthStep = 0, slowFractionPerHealthStep = 0, duration = 0;
    float enhanceDuration = 0, cooldownReductionPerHit = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void DescribeColumns(SkillColumns& read) override {
        read.Cooldown();
        read("damage_type", damageType);
        read("damage", damage, 0);
        read("area_of_effect", radius);
        read.Percent("slow_percent", slowFraction, 1);
        read("number_hp_for_slow_percent_bonus", healthStep, 3);
        read.Percent("slow_percent_bonus", slowFractionPerHealthStep, 2);
        read("duration", duration, 4);
        read("enhance_duration", enhanceDuration, 5);
        read("cooldown_reduction_per_hit", cooldownReductionPerHit, 6);
    }
};
