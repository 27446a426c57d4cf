#pragma once
#include "base/types/combat.h"
#include "i_change_stats.h"
#include "i_skill_data.h"

struct WrenSkillData0 : SkillRecord<WrenSkillData0> {
    float region = 0, baseDamage = 0, baseOnAttack = 0, time = 0;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read("region", region);
        read("base_damage", baseDamage, 0);
        read.Fraction("base_on_attack", baseOnAttack, 1);
        read("time", time, 2);
    }
};

// More chance of critical hits.
struct WrenSkillData1 : SkillRecord<WrenSkillData1>, IChangeStats {
    float critChance = 0;
    void Columns(SkillColumns& read) override { read.Fraction("crit_chance", critChance, 0); }
    HeroStats Bonus(const HeroStats&) const override {
        HeroStats bonus;
        bonus.critChance = critChance;
        return bonus;
    }
};

// Faster attacks, and more so for every step of ranged damage.
struct WrenSkillData2 : SkillRecord<WrenSkillData2>, IChangeStats {
    float attackSpeed = 0, attackSpeedBonusPercentFromAttackRanger = 0, numberAttackForBonusAttackSpeed = 0;
    void Columns(SkillColumns& read) override {
        read.Fraction("attack_speed", attackSpeed, 0);
        read.Fraction("attack_speed_bonus_percent_from_attack_ranger", attackSpeedBonusPercentFromAttackRanger, 1);
        read("number_attack_for_bonus_attack_speed", numberAttackForBonusAttackSpeed, 2);
    }
    HeroStats Bonus(const HeroStats& total) const override {
        const float steps = std::trunc(total.maxRangedDamage / numberAttackForBonusAttackSpeed);
        HeroStats bonus;
        bonus.attackSpeed = attackSpeed + steps * attackSpeedBonusPercentFromAttackRanger;
        return bonus;
    }
};

struct WrenSkillData3 : SkillRecord<WrenSkillData3> {
    float ratio = 0, time = 0, region = 0, value = 0;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read.Shared("ratio", ratio);
        read.Shared("time", time);
        read.Shared("region", region);
        read.Shared("value", value);
    }
};
