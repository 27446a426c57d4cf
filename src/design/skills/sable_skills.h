#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

// Out of the Ink
struct SableSkillData0 : SkillRecord<SableSkillData0> {
    float shadowCount = 0, damagePerShadow = 0, targetHealthRatio = 0, shadowTime = 0, damageReduction = 0,
          hpIncreaseBySkill = 0;
    ::DamageType damageShadowType = ::DamageType::PHYSICS;
    void DescribeColumns(SkillColumns& read) override {
        read.Cooldown();
        read("stack", shadowCount);
        read("damage_per_shadow", damagePerShadow, 0);
        read.Percent("hp_percent_per_shadow", targetHealthRatio, 1);
        read("shadow_time", shadowTime, 2);
        read.Percent("damage_reduce_percent", damageReduction, 3);
        read("hp_increase_by_skill", hpIncreaseBySkill, 4);
        read("damage_shadown_type", damageShadowType);
        read.Unused("range");
    }
};

// Signature
struct SableSkillData1 : SkillRecord<SableSkillData1> {
    float attacksBeforeMark = 0, damage = 0, timeMark = 0, poisonPerTime = 0, damageTakenBonus = 0, radius = 0,
          ownHealthRatio = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void DescribeColumns(SkillColumns& read) override {
        read("stack", attacksBeforeMark, 0, 1);  // the text shows one more: the next attack sets the mark
        read("damage", damage, 1);
        read("time_mark", timeMark, 2);
        read("poison_per_time", poisonPerTime);
        read.Percent("damage_bonus_target_percent", damageTakenBonus, 3);
        read("region", radius);
        read("damage_type", damageType);
        read.Percent("bonus_hp_percent", ownHealthRatio, 4);
    }
};

// Not There
struct SableSkillData2 : SkillRecord<SableSkillData2> {
    static constexpr float kFromBehind = 2;  // damage factor for attacks from behind
    float chance = 0, attackRatio = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void DescribeColumns(SkillColumns& read) override {
        read.Percent("rate", chance, 0);
        read.Percent("damage_base_on_attack", attackRatio, 1);
        read("damage_type", damageType);
        read.Unused("crit_rate");  // `rate` and the hero's own critical chance apply
    }
    std::vector<float> ShownValues(int textIndex) const override {
        std::vector<float> values = ISkillData::ShownValues(textIndex);
        if (textIndex == 1) {
            for (float& value : values) value *= kFromBehind;
        }
        return values;
    }
};

// Loose Ends
struct SableSkillData3 : SkillRecord<SableSkillData3> {
    float critChanceBonus = 0, attackSpeedBonus = 0, maxStacks = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Percent("crit_chance_bonus", critChanceBonus, 0);
        read.Percent("attack_speed_bonus", attackSpeedBonus, 1);
        read("stack", maxStacks, 2);
    }
};
