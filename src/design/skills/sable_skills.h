#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

struct SableSkillData0 : SkillRecord<SableSkillData0> {
    float stack = 0, damage_per_shadow = 0, hp_percent_per_shadow = 0, shadow_time = 0, damage_reduce_percent = 0,
          hp_increase_by_skill = 0, range = 0;
    ::DamageType damage_shadow_type = ::DamageType::PHYSICS;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read("stack", stack);
        read("damage_per_shadow", damage_per_shadow, 0);
        read.Percent("hp_percent_per_shadow", hp_percent_per_shadow, 1);
        read("shadow_time", shadow_time, 2);
        read.Percent("damage_reduce_percent", damage_reduce_percent, 3);
        read("hp_increase_by_skill", hp_increase_by_skill, 4);
        read("damage_shadown_type", damage_shadow_type);
        read("range", range);
    }
};

struct SableSkillData1 : SkillRecord<SableSkillData1> {
    float stack = 0, damage = 0, time_mark = 0, poison_per_time = 0, damage_bonus_target_percent = 0, region = 0,
          bonus_hp_percent = 0;
    ::DamageType damage_type = ::DamageType::PHYSICS;
    void Columns(SkillColumns& read) override {
        read("stack", stack, 0);
        read("damage", damage, 1);
        read("time_mark", time_mark, 2);
        read("poison_per_time", poison_per_time);
        read.Percent("damage_bonus_target_percent", damage_bonus_target_percent, 3);
        read("region", region);
        read("damage_type", damage_type);
        read.Percent("bonus_hp_percent", bonus_hp_percent, 4);
    }
};

struct SableSkillData2 : SkillRecord<SableSkillData2> {
    float rate = 0, damageBaseOnAttack = 0, critRate = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void Columns(SkillColumns& read) override {
        read.Percent("rate", rate, 0);
        read.Percent("damage_base_on_attack", damageBaseOnAttack, 1);
        read("damage_type", damageType);
        read.Percent("crit_rate", critRate);
    }
};

struct SableSkillData3 : SkillRecord<SableSkillData3> {
    float critChanceBonus = 0, attackSpeedBonus = 0, stack = 0;
    void Columns(SkillColumns& read) override {
        read.Percent("crit_chance_bonus", critChanceBonus, 0);
        read.Percent("attack_speed_bonus", attackSpeedBonus, 1);
        read("stack", stack, 2);
    }
};
