#pragma once
#include "base/types/stat_type.h"

#include <algorithm>

// More damage from the hero's own armor or resistance, or how much of the target's he ignores.
struct BonusDamageItem {
    float Percent = 0, Ratio = 0;
    ::StatType StatType = ::StatType::HEALTH;
    void AddStat(const BonusDamageItem& bonus, bool isSelectHighRatio);
};

// Protection for a time after the hero has come back to life.
struct BonusAffectItem {
    float Percent = 0, Time = 0;
    void AddStat(const BonusAffectItem& bonus, bool isSelectHighPercent, bool isSelectHighTime);
};

// A hero's numbers from one source. AttackSpeed is the time between two attacks in the base block and the total, and a
// fraction by which attacks come faster in the others. Crits, life steal and cooldown reduction are fractions.
struct BaseHeroCacheData {
    float Health = 0, Armor = 0, Resistance = 0, MoveSpeed = 0, MoveSpeedFast = 0;
    float MinDamage = 0, MaxDamage = 0, MinRangedDamage = 0, MaxRangedDamage = 0;
    float AttackSpeed = 0, AttackRange = 0, CritChance = 0, CritDamage = 0;
    float RespawnTime = 0, HpRegen = 0, LifeSteal = 0, CooldownReductionPercent = 0;
    float ReduceTimeDebuff = 0;
    BonusDamageItem BonusDamageBaseOnArmor{0, 0, StatType::ARMOR};
    BonusDamageItem BonusDamageBaseOnResistance{0, 0, StatType::RESISTANCE};
    BonusDamageItem DamageIgnoreArmor{0, 0, StatType::ARMOR};
    BonusDamageItem DamageIgnoreResistance{0, 0, StatType::RESISTANCE};
    BonusAffectItem BonusReduceTakenDamageWhenRespawn{}, AntiDebuffWhenRespawn{};

    // A stat never falls below 0.
    static void Add(float& stat, float change) { stat = std::max(stat + change, 0.f); }
    void AddDamage(float change);                  // to all four
    void Compose(const BaseHeroCacheData& other);  // the plain sum of two bonuses
    // Puts a bonus on top of a total; a hero without a bow gains no range, one who never runs no running speed.
    void AddStats(const BaseHeroCacheData& other, bool isRangedUnit, bool hasDifferentMoveSpeed);
    void ClampStatsLimit();
};
