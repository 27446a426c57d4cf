#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

// Full Moon
struct GarrickSkillData0 : SkillRecord<GarrickSkillData0> {
    float attackSpeedBonus = 0, attackBonus = 0, effectTime = 0, movementSpeedBonus = 0, bonusReductionAfterEffect = 0,
          targetHealthRatio = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Cooldown();
        read.Percent("attack_speed_bonus", attackSpeedBonus, 1);
        read.Percent("attack_bonus", attackBonus, 0);
        read("effect_time", effectTime, 2);
        read.Percent("movement_speed_bonus", movementSpeedBonus, 3);
        read.Percent("passive_percent", bonusReductionAfterEffect, 5);
        read.Percent("damage_bonus_base_on_target_hp", targetHealthRatio, 4);
    }
};

// Timber!
struct GarrickSkillData1 : SkillRecord<GarrickSkillData1> {
    float attackRatio = 0, attackBonusPerHealthStep = 0, healthStep = 0, radius = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Percent("damage_base_on_attack", attackRatio, 0);
        read.Percent("attack_percent_bonus_base_on_hp", attackBonusPerHealthStep, 1);
        read("hp_base_for_bonus_attack", healthStep, 2);
        read("region", radius);
    }
};

// The Boys
struct GarrickSkillData2 : SkillRecord<GarrickSkillData2> {
    float strengthRatio = 0, poisonChance = 0, poisonDamagePerSecond = 0, poisonTime = 0, maxWolfcub = 0;
    void DescribeColumns(SkillColumns& read) override {
        read("cooldown", cooldown);
        read.Percent("percent_of_hero_base", strengthRatio, 1);
        read.Percent("poison_ratio", poisonChance, 2);
        read("poison_damage_per_second", poisonDamagePerSecond);
        read("poison_time", poisonTime);
        read("max_Wolfcub", maxWolfcub, 0);
    }
};

// Nobody Touches the Boys
struct GarrickSkillData3 : SkillRecord<GarrickSkillData3> {
    float radius = 0, damageBase = 0, healthRatio = 0, stunDuration = 0, critDamageBonus = 0, lifeStealBonus = 0,
          duration = 0;
    void DescribeColumns(SkillColumns& read) override {
        read("region", radius);
        read("damage_base", damageBase, 0);
        read.Percent("damage_bonus_base_on_hp", healthRatio, 1);
        read("stun_duration", stunDuration, 2);
        read.Percent("crit_damage_percent_bonus", critDamageBonus, 3);
        read.Percent("life_steal_percent_bonus", lifeStealBonus, 4);
        read("duration", duration, 5);
    }
};
