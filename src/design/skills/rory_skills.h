#pragma once
#include "base/types/combat.h"
#include "i_skill_data.h"

// Five Stripes
struct RorySkillData0 : SkillRecord<RorySkillData0> {
    float damage = 0, poweredDamage = 0, attackPercent = 0, radius = 0, poweredRadius = 0, burnTime = 0,
          poweredBurnTime = 0, flyDistance = 0, burnPercentPerSecond = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void DescribeColumns(SkillColumns& read) override {
        read.Cooldown();
        read.Shared("value", damage);
        read.Shared("value1", poweredDamage);
        read.Shared("ratio", attackPercent);
        read.Shared("region", radius);
        read.Shared("region1", poweredRadius);
        read.Shared("time", burnTime);
        read.Shared("time1", poweredBurnTime);
        read.Shared("range", flyDistance);
        read.Shared("value_per_time", burnPercentPerSecond);  // of the target's maximum health
        read.Shared("damage_type", damageType);
    }
};

// Big Voice
struct RorySkillData1 : SkillRecord<RorySkillData1> {
    float armorReduction = 0, poweredArmorReduction = 0, radius = 0, stunTime = 0, poweredStunTime = 0, damage = 0;
    ::DamageType damageType = ::DamageType::PHYSICS;
    void DescribeColumns(SkillColumns& read) override {
        read.Cooldown();
        read.Shared("value", armorReduction);
        read.Shared("value1", poweredArmorReduction);
        read.Shared("region", radius);
        read.Unused("region1");
        read.Shared("time", stunTime);
        read.Shared("time1", poweredStunTime);
        read.Shared("max_value", damage);
        read.Shared("damage_type", damageType);
    }
};

// Crowd Pleaser
struct RorySkillData2 : SkillRecord<RorySkillData2> {
    float critChancePerEnemy = 0, poweredCritChancePerEnemy = 0, damagePerEnemy = 0, poweredDamagePerEnemy = 0,
          radius = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Shared("ratio", critChancePerEnemy);
        read.Shared("ratio1", poweredCritChancePerEnemy);
        read.Shared("value", damagePerEnemy);
        read.Shared("value1", poweredDamagePerEnemy);
        read.Shared("region", radius);
    }
};

// Full Tiger
struct RorySkillData3 : SkillRecord<RorySkillData3> {
    float maxStacks = 0, speedPercent = 0, duration = 0;
    void DescribeColumns(SkillColumns& read) override {
        read.Shared("stack", maxStacks);
        read.Shared("ratio", speedPercent);
        read.Shared("time", duration);
    }
};
