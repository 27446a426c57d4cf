#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

struct TavishSkillData0 : SkillRecord<TavishSkillData0> {
    float BaseDamage = 0, DamageBonusFromAtk = 0, SlowPercent = 0, SlowTime = 0, Region = 0, Range = 0,
          CoolDownReduceEachKilledEnemy = 0;
    ::DamageType DamageType = ::DamageType::PHYSICS;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read("base_damage", BaseDamage, 0);
        read("damage_type", DamageType);
        read.Percent("bonus_damage_from_atk", DamageBonusFromAtk, 1);
        read.Percent("slow_percent", SlowPercent, 2);
        read("slow_time", SlowTime, 3);
        read("region", Region);
        read("range", Range);
        read("cooldown_reduce_each_killed_enemy", CoolDownReduceEachKilledEnemy, 4);
    }
};

struct TavishSkillData1 : SkillRecord<TavishSkillData1> {
    float AttackSpeedBonusPerAttacks = 0, LifeStealBonusPerAttacks = 0, AttacksToRage = 0, EvasionRate = 0,
          RageTime = 0, SummonRange = 0;
    int MaxDragoonSoul = 0;
    void Columns(SkillColumns& read) override {
        read.Percent("attack_speed_bonus_per_attacks", AttackSpeedBonusPerAttacks, 0);
        read.Percent("life_steal_bonus_per_attacks", LifeStealBonusPerAttacks, 1);
        read("attacks_to_rage", AttacksToRage, 2);
        read.Percent("evation_rate", EvasionRate, 3);
        read("max_dragoon_soul", MaxDragoonSoul, 4);
        read("rage_exits_time", RageTime, 5);
        read("summon_range", SummonRange);
    }
};

struct TavishSkillData2 : SkillRecord<TavishSkillData2> {
    float AttackBonusPerNearHero = 0, DamageBase = 0, DamageBonusByHpPerDeathHero = 0, BonusDragoonSoulTime = 0;
    void Columns(SkillColumns& read) override {
        read.Percent("attack_bonus_per_near_hero", AttackBonusPerNearHero, 0);
        read("damage_base", DamageBase, 1);
        read.Percent("damage_bonus_by_target_hp_per_death_hero", DamageBonusByHpPerDeathHero, 2);
        read("bonus_dragoon_soul_exits_time", BonusDragoonSoulTime, 3);
    }
};

struct TavishSkillData3 : SkillRecord<TavishSkillData3> {
    float BaseRate = 0, BonusRate = 0, AttackBlock = 0, DamageBaseOnAttack = 0;
    ::DamageType DamageType = ::DamageType::PHYSICS;
    void Columns(SkillColumns& read) override {
        read.Percent("base_rate", BaseRate, 0);
        read.Percent("bonus_rate", BonusRate, 1);
        read("attack_block", AttackBlock, 2);
        read.Percent("damage_base_on_attack", DamageBaseOnAttack, 3);
        read("damage_type", DamageType);
    }
};
