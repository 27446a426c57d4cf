#pragma once
#include "base/types/combat.h"
#include "i_change_stats.h"
#include "i_skill_data.h"

struct NimbusSkillData0 : SkillRecord<NimbusSkillData0> {
    float Delay = 0, Damage = 0, DamageBonusPercent = 0, Region = 0, SlowAmount = 0, SlowDuration = 0,
          CooldownReductionPerHit = 0, Range = 0;
    ::DamageType DamageType = ::DamageType::PHYSICS;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read("delay", Delay);
        read("damage", Damage, 0);
        read("damage_type", DamageType);
        read.Percent("damage_bonus_percent_from_magic_res", DamageBonusPercent, 1);
        read("region", Region);
        read.Percent("slow_amount", SlowAmount, 2);
        read("slow_duration", SlowDuration, 3);
        read("cooldown_reduction_per_hit", CooldownReductionPerHit, 4);
        read("range", Range);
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
    BaseHeroCacheData Bonus(const BaseHeroCacheData& total) const override {
        BaseHeroCacheData bonus;
        bonus.AddDamage(total.Resistance / numberMagicResForBonusAtk * atkBonusFromMagicRes);
        const float attack = total.MaxRangedDamage + bonus.MaxRangedDamage;
        bonus.CritChance = std::nearbyint(attack / numberAtkForChangeCritChance * critChanceChangeFromAtk * 100) / 100;
        return bonus;
    }
};

struct NimbusSkillData2 : SkillRecord<NimbusSkillData2> {
    float MinHp = 0, ImmortalDuration = 0, DamageBonusPercent = 0;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read("min_hp", MinHp, 0);
        read("immortal_duration", ImmortalDuration, 1);
        read.Percent("damage_bonus_percent", DamageBonusPercent, 2);
    }
};

struct NimbusSkillData3 : SkillRecord<NimbusSkillData3> {
    float DamageBonusChance = 0, NumberAtkForDamageBonus = 0, NumberAtkForDamageBonusChance = 0,
          NumberTargetHpPercentForDamageBonus = 0, Regions = 0;
    ::DamageType DamageTypes = ::DamageType::PHYSICS;
    void Columns(SkillColumns& read) override {
        read.Percent("damage_bonus_chance", DamageBonusChance, 0);
        read("number_atk_for_damage_bonus", NumberAtkForDamageBonus, 2);
        read.Percent("number_atk_for_damage_bonus_chance", NumberAtkForDamageBonusChance, 1);
        read.Percent("number_target_hp_percent_for_damage_bonus", NumberTargetHpPercentForDamageBonus, 3);
        read("damage_type", DamageTypes);
        read("region", Regions);
    }
};
