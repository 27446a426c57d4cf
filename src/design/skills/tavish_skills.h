#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

// Clear the Lane
struct TavishSkillData0 : SkillRecord<TavishSkillData0> {
    float baseDamage = 0, attackRatio = 0, slowFraction = 0, slowTime = 0, radius = 0, range = 0,
          cooldownReductionPerKill = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void DescribeColumns(SkillColumns& read) override {
        read.Cooldown();
        read("base_damage", baseDamage, 0);
        read("damage_type", damageType);
        read.Percent("bonus_damage_from_atk", attackRatio, 1);
        read.Percent("slow_percent", slowFraction, 2);
        read("slow_time", slowTime, 3);
        read("region", radius);
        read("range", range);
        read("cooldown_reduce_each_killed_enemy", cooldownReductionPerKill, 4);
    }
};

// Battle Song
struct TavishSkillData1 : SkillRecord<TavishSkillData1> {
    float attackSpeedBonusPerAttacks = 0, lifeStealBonusPerAttacks = 0, attacksToRage = 0, evasionRate = 0,
          rageTime = 0, summonRange = 0;
    int maxDragoonSoul = 0;
    void DescribeColumns(SkillColumns& read) override {
        // Each attack shortens the attack interval by this time. The column has hundredths of a second.
        read.Percent("attack_speed_bonus_per_attacks", attackSpeedBonusPerAttacks, 0);
        read.Percent("life_steal_bonus_per_attacks", lifeStealBonusPerAttacks, 1);
        read("attacks_to_rage", attacksToRage, 2);
        read.Percent("evation_rate", evasionRate, 3);
        read("max_dragoon_soul", maxDragoonSoul, 4);
        read("rage_exits_time", rageTime, 5);
        read("summon_range", summonRange);
    }
};

// Roll Call
struct TavishSkillData2 : SkillRecord<TavishSkillData2> {
    float attackBonusPerNearHero = 0, damageBase = 0, targetHealthRatio = 0, bonusDragoonSoulTime = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Percent("attack_bonus_per_near_hero", attackBonusPerNearHero, 0);
        read("damage_base", damageBase, 1);
        read.Percent("damage_bonus_by_target_hp_per_death_hero", targetHealthRatio, 2);
        read("bonus_dragoon_soul_exits_time", bonusDragoonSoulTime, 3);
    }
};

// Sky Lance
struct TavishSkillData3 : SkillRecord<TavishSkillData3> {
    float baseChance = 0, chancePerRangeStep = 0, rangeStep = 0, attackRatio = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void DescribeColumns(SkillColumns& read) override {
        read.Percent("base_rate", baseChance, 0);
        read.Percent("bonus_rate", chancePerRangeStep, 1);
        read("attack_block", rangeStep, 2);
        read.Percent("damage_base_on_attack", attackRatio, 3);
        read("damage_type", damageType);
    }
};
