#pragma once
#include "base/types/combat.h"
#include "i_change_stats.h"
#include "i_skill_data.h"

struct NimbusSkillData0 : SkillRecord<NimbusSkillData0> {
    float delay = 0, damage = 0, damageBonusPercent = 0, region = 0, slowAmount = 0, slowDuration = 0,
          cooldownReductionPerHit = 0, range = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read("delay", delay);  // nobody goes by it
        read("damage", damage, 0);
        read("damage_type", damageType);
        read.Percent("damage_bonus_percent_from_magic_res", damageBonusPercent, 1);
        read("region", region);
        read.Percent("slow_amount", slowAmount, 2);
        read("slow_duration", slowDuration, 3);
        read("cooldown_reduction_per_hit", cooldownReductionPerHit, 4);
        read("range", range);
    }
};

// Resistance gives damage, and damage gives critical hits.
struct NimbusSkillData1 : SkillRecord<NimbusSkillData1>, IChangeStats {
    float numberMagicResForBonusAtk = 0, atkBonusFromMagicRes = 0;
    float numberAtkForChangeCritChance = 0, critChanceChangeFromAtk = 0;
    void Columns(SkillColumns& read) override {
        read("number_magic_res_for_bonus_atk", numberMagicResForBonusAtk, 0);
        read("atk_bonus_from_magic_res", atkBonusFromMagicRes, 1);
        read("number_atk_for_bonus_crit_chance", numberAtkForChangeCritChance, 2);
        read.Percent("crit_chance_bonus_from_atk", critChanceChangeFromAtk, 3);
    }
    HeroStats Bonus(const HeroStats& total) const override {
        HeroStats bonus;
        bonus.AddDamage(total.resistance / numberMagicResForBonusAtk * atkBonusFromMagicRes);
        const float attack = total.maxRangedDamage + bonus.maxRangedDamage;
        bonus.critChance = std::nearbyint(attack / numberAtkForChangeCritChance * critChanceChangeFromAtk * 100) / 100;
        return bonus;
    }
};

struct NimbusSkillData2 : SkillRecord<NimbusSkillData2> {
    float minHp = 0, immortalDuration = 0, damageBonusPercent = 0;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read("min_hp", minHp, 0);
        read("immortal_duration", immortalDuration, 1);
        read.Percent("damage_bonus_percent", damageBonusPercent, 2);
    }
};

struct NimbusSkillData3 : SkillRecord<NimbusSkillData3> {
    float damageBonusChance = 0, numberAtkForDamageBonus = 0, numberAtkForDamageBonusChance = 0,
          numberTargetHpPercentForDamageBonus = 0, regions = 0;
    ::DamageType damageTypes = ::DamageType::PHYSICS;
    void Columns(SkillColumns& read) override {
        read.Percent("damage_bonus_chance", damageBonusChance, 0);
        read("number_atk_for_damage_bonus", numberAtkForDamageBonus, 2);
        read.Percent("number_atk_for_damage_bonus_chance", numberAtkForDamageBonusChance, 1);
        read.Percent("number_target_hp_percent_for_damage_bonus", numberTargetHpPercentForDamageBonus, 3);
        read("damage_type", damageTypes);
        read("region", regions);
    }
};
