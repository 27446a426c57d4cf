#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

struct IsoldeSkillData0 : SkillRecord<IsoldeSkillData0> {
    float damageBlade = 0, numberOfBlades = 0, region = 0, damagePerSecond = 0, baseOnAttack = 0,
          timeDealDamageDelay = 0, timeDamage = 0, range = 0;
    void Columns(SkillColumns& read) override {
        read.Cooldown();
        read("damage_blade", damageBlade, 0);
        read("number_of_blades", numberOfBlades);
        read("region", region);  // nobody goes by it: the storm is as wide as IsoldeSkill0 says
        read("damage_storm", damagePerSecond, 1);
        read.Percent("base_on_attack", baseOnAttack, 2);
        read("delay", timeDealDamageDelay, 3);
        read("time_damage", timeDamage, 4);
        read("range", range);
    }
};

struct IsoldeSkillData1 : SkillRecord<IsoldeSkillData1> {
    float baseDamageOnAttack = 0, numberOfTargets = 0, numberOfBlades = 0, maxAttackSpeed = 0, radius = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void Columns(SkillColumns& read) override {
        read.Percent("base_on_attack", baseDamageOnAttack, 2);
        read("number_of_target", numberOfTargets, 0);
        read("number_of_blades", numberOfBlades, 1);
        read("max_attack_speed", maxAttackSpeed, 3);
        read("radius", radius);
        read("damage_type", damageType);
    }
    std::vector<float> Shown(int place) const override {  // attacks a second
        if (place != 3) return ISkillData::Shown(place);
        std::vector<float> values = Values("max_attack_speed");
        for (float& value : values) value = 1 / value;
        return values;
    }
};

struct IsoldeSkillData2 : SkillRecord<IsoldeSkillData2> {
    float baseOnAttack = 0, stack = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void Columns(SkillColumns& read) override {
        read.Percent("base_on_attack", baseOnAttack, 1);
        read("stack", stack, 0);
        read("damage_type", damageType);
    }
};

struct IsoldeSkillData3 : SkillRecord<IsoldeSkillData3> {
    float slowPercent = 0, slowTime = 0;
    void Columns(SkillColumns& read) override {
        read.Percent("slow_percent", slowPercent, 0);
        read("slow_time", slowTime, 1);
    }
};
