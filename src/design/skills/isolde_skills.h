#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

// Moulting
struct IsoldeSkillData0 : SkillRecord<IsoldeSkillData0> {
    float damageBlade = 0, numberOfBlades = 0, damagePerSecond = 0, attackRatio = 0, damageDelay = 0, timeDamage = 0,
          range = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Cooldown();
        read("damage_blade", damageBlade, 0);
        read("number_of_blades", numberOfBlades);
        read.Unused("region");  // IsoldeSkill0 sets the size of the storm
        read("damage_storm", damagePerSecond, 1);
        read.Percent("base_on_attack", attackRatio, 2);
        read("delay", damageDelay, 3);
        read("time_damage", timeDamage, 4);
        read("range", range);
    }
};

// Down Feathers
struct IsoldeSkillData1 : SkillRecord<IsoldeSkillData1> {
    float attackRatio = 0, numberOfTargets = 0, numberOfBlades = 0, minAttackInterval = 0, radius = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void DescribeColumns(SkillColumns& read) override {
        read.Percent("base_on_attack", attackRatio, 2);
        read("number_of_target", numberOfTargets, 0);
        read("number_of_blades", numberOfBlades, 1);
        read("max_attack_speed", minAttackInterval, 3);
        read("radius", radius);
        read("damage_type", damageType);
    }
    std::vector<float> ShownValues(int textIndex) const override {  // shows attacks per second
        if (textIndex != 3) return ISkillData::ShownValues(textIndex);
        std::vector<float> values = ColumnValues("max_attack_speed");
        for (float& value : values) value = 1 / value;
        return values;
    }
};

// Swan Song
struct IsoldeSkillData2 : SkillRecord<IsoldeSkillData2> {
    float attackRatio = 0, stack = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void DescribeColumns(SkillColumns& read) override {
        read.Percent("base_on_attack", attackRatio, 1);
        read("stack", stack, 0);
        read("damage_type", damageType);
    }
};

// Cold Water
struct IsoldeSkillData3 : SkillRecord<IsoldeSkillData3> {
    float slowFraction = 0, slowTime = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Percent("slow_percent", slowFraction, 0);
        read("slow_time", slowTime, 1);
    }
};
