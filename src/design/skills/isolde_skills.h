#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

struct IsoldeSkillData0 : SkillRecord<IsoldeSkillData0> {
    float DamageBlade = 0, NumberOfBlades = 0, Region = 0, DamagePerSecond = 0, BaseOnAttack = 0,
          TimeDealDamageDelay = 0, TimeDamage = 0, Range = 0;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read("damage_blade", DamageBlade, 0);
        read("number_of_blades", NumberOfBlades);
        read("region", Region);
        read("damage_storm", DamagePerSecond, 1);
        read.Percent("base_on_attack", BaseOnAttack, 2);
        read("delay", TimeDealDamageDelay, 3);
        read("time_damage", TimeDamage, 4);
        read("range", Range);
    }
};

struct IsoldeSkillData1 : SkillRecord<IsoldeSkillData1> {
    float BaseDamageOnAttack = 0, NumberOfTargets = 0, NumberOfBlades = 0, MaxAttackSpeed = 0, Radius = 0;
    ::DamageType DamageType = ::DamageType::PHYSICS;
    void Columns(SkillColumns& read) override {
        read.Percent("base_on_attack", BaseDamageOnAttack, 2);
        read("number_of_target", NumberOfTargets, 0);
        read("number_of_blades", NumberOfBlades, 1);
        read("max_attack_speed", MaxAttackSpeed, 3);
        read("radius", Radius);
        read("damage_type", DamageType);
    }
    std::vector<float> Shown(int place) const override {  // attacks a second
        if (place != 3) return ISkillData::Shown(place);
        std::vector<float> values = Values("max_attack_speed");
        for (float& value : values) value = 1 / value;
        return values;
    }
};

struct IsoldeSkillData2 : SkillRecord<IsoldeSkillData2> {
    float BaseOnAttack = 0, Stack = 0;
    ::DamageType DamageType = ::DamageType::PHYSICS;
    void Columns(SkillColumns& read) override {
        read.Percent("base_on_attack", BaseOnAttack, 1);
        read("stack", Stack, 0);
        read("damage_type", DamageType);
    }
};

struct IsoldeSkillData3 : SkillRecord<IsoldeSkillData3> {
    float SlowPercent = 0, SlowTime = 0;
    void Columns(SkillColumns& read) override {
        read.Percent("slow_percent", SlowPercent, 0);
        read("slow_time", SlowTime, 1);
    }
};
