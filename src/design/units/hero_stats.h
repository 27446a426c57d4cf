#pragma once
#include "base/types/stat_type.h"
#include "unit_stats.h"

#include <algorithm>

// Bonus damage, as a fraction of the target's armor or resistance. `ratio` is its chance, from 0 to 1. Also used for
// the part of armor or resistance that the hero ignores, where `ratio` has no effect.
struct BonusDamageItem {
    float percent = 0, ratio = 0;
    ::StatType statType = ::StatType::HEALTH;
    void AddStat(const BonusDamageItem& bonus, bool keepsHigherRatio);
};

// A protection after the hero revives, for `time` seconds. A damage reduction prevents the fraction `percent`.
struct ReviveProtection {
    float percent = 0, time = 0;
    void AddStat(const ReviveProtection& bonus, bool keepsHigherPercent, bool keepsLongerTime);
};

// A hero's base stats, total stats, or the bonuses from one source, such as runes. In base and total stats, attackSpeed
// is the time between two attacks. In bonuses it is the fraction by which attacks get faster, and respawnTime is a
// reduction in seconds. Critical hits, life steal and cooldown reduction are fractions.
struct HeroStats : UnitStats {
    float fastMoveSpeed = 0, respawnTime = 0, lifeSteal = 0, cooldownReductionPercent = 0, debuffTimeReduction = 0;
    BonusDamageItem bonusDamageFromArmor{0, 0, StatType::ARMOR};
    BonusDamageItem bonusDamageFromResistance{0, 0, StatType::RESISTANCE};
    BonusDamageItem ignoredArmor{0, 0, StatType::ARMOR};
    BonusDamageItem ignoredResistance{0, 0, StatType::RESISTANCE};
    ReviveProtection respawnDamageReduction{}, respawnDebuffImmunity{};

    // A stat never falls below 0.
    static void Add(float& stat, float change) { stat = std::max(stat + change, 0.f); }
    void AddDamage(float change);  // to all four damage values
    // Adds bonuses to total stats, except attackSpeed.
    void AddStats(const HeroStats& other, bool hasRangedAttack, bool canRun);
    void ClampToLimits();
};
