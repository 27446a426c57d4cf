#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

struct CelandineSkillData0 : SkillRecord<CelandineSkillData0> {
    float AOE = 0, Duration = 0, BonusAtkPercent = 0, BonusLifeSteal = 0, Range = 0;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read("area_of_effect", AOE);
        read("duration", Duration, 0);
        read.Percent("bonus_attack_percent", BonusAtkPercent, 1);
        read.Percent("bonus_life_steal_percent", BonusLifeSteal, 2);
        read("range", Range);
    }
};

struct CelandineSkillData1 : SkillRecord<CelandineSkillData1> {
    float AOE = 0, HpHealAmount = 0, BonusHpHealAmount = 0, HealthPercentCondition = 0;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read("area_of_effect", AOE);
        read("hp_heal_amount", HpHealAmount, 0);
        read.Percent("bonus_hp_heal_amount_percent", BonusHpHealAmount, 1);
        read.Percent("health_percent_condition", HealthPercentCondition);
    }
};

struct CelandineSkillData2 : SkillRecord<CelandineSkillData2> {
    float AOE = 0, BonusCritChance = 0;
    float BonusCritDamage = 0;  // in percent
    void Columns(SkillColumns& read) override {
        read("area_of_effect", AOE);
        read.Percent("bonus_crit_chance", BonusCritChance, 0);
        read("bonus_crit_damage", BonusCritDamage, 1);
    }
};

struct CelandineSkillData3 : SkillRecord<CelandineSkillData3> {
    float Damage = 0, AOE = 0, SlowPercent = 0, HpForSlowPercent = 0, SlowPercentBonus = 0, Duration = 0;
    float EnhanceDuration = 0, CooldownReductionPerHit = 0;
    ::DamageType DamageType = ::DamageType::PHYSICS;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read("damage_type", DamageType);
        read("damage", Damage, 0);
        read("area_of_effect", AOE);
        read.Percent("slow_percent", SlowPercent, 1);
        read("number_hp_for_slow_percent_bonus", HpForSlowPercent, 3);
        read.Percent("slow_percent_bonus", SlowPercentBonus, 2);
        read("duration", Duration, 4);
        read("enhance_duration", EnhanceDuration, 5);
        read("cooldown_reduction_per_hit", CooldownReductionPerHit, 6);
    }
};
