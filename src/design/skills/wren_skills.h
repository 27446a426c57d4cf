#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"
#include "stat_bonus_skill.h"

// Winter Arrow
struct WrenSkillData0 : SkillRecord<WrenSkillData0> {
    float radius = 0, baseDamage = 0, attackRatio = 0, duration = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Cooldown();
        read("region", radius);
        read("base_damage", baseDamage, 0);
        read.Fraction("base_on_attack", attackRatio, 1);
        read("time", duration, 2);
    }
};

// Keen Eye: raises the critical chance.
struct WrenSkillData1 : SkillRecord<WrenSkillData1>, StatBonusSkill {
    float critChance = 0;
    void DescribeColumns(SkillColumns& read) override { read.Fraction("crit_chance", critChance, 0); }
    HeroStats ComputeBonus(const HeroStats&) const override {
        HeroStats bonus;
        bonus.critChance = critChance;
        return bonus;
    }
};

// Quick Quiver: raises the attack speed, and again for every step of ranged damage.
struct WrenSkillData2 : SkillRecord<WrenSkillData2>, StatBonusSkill {
    float attackSpeed = 0, attackSpeedPerDamageStep = 0, damageStep = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Fraction("attack_speed", attackSpeed, 0);
        read.Fraction("attack_speed_bonus_percent_from_attack_ranger", attackSpeedPerDamageStep, 1);
        read("number_attack_for_bonus_attack_speed", damageStep, 2);
    }
    HeroStats ComputeBonus(const HeroStats& total) const override {
        const float steps = std::trunc(total.maxRangedDamage / damageStep);
        HeroStats bonus;
        bonus.attackSpeedBonus = attackSpeed + steps * attackSpeedPerDamageStep;
        return bonus;
    }
};

// Ten at Once
struct WrenSkillData3 : SkillRecord<WrenSkillData3> {
    float slowPercent = 0, slowTime = 0, radius = 0, damage = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Cooldown();
        read.Shared("ratio", slowPercent);
        read.Shared("time", slowTime);
        read.Shared("region", radius);
        read.Shared("value", damage);
    }
};
