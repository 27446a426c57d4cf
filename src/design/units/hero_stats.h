#pragma once
#include "base/types/stat_type.h"
#include "unit_stats.h"

#include <algorithm>

// More damage from the target's armor or resistance, with a chance of `ratio`; or how much of them the hero ignores.
struct BonusDamageItem {
    float percent = 0, ratio = 0;
    ::StatType statType = ::StatType::HEALTH;
    void AddStat(const BonusDamageItem& bonus, bool isSelectHighRatio);
};

// Protection for a time after the hero has come back to life.
struct BonusAffectItem {
    float percent = 0, time = 0;
    void AddStat(const BonusAffectItem& bonus, bool isSelectHighPercent, bool isSelectHighTime);
};

// A hero's numbers from one source. In the base block and the total attackSpeed is the time between two attacks; in the
// others a fraction by which attacks come faster, and respawnTime the seconds that he is spared. Crits, life steal and
// cooldown reduction are fractions.
struct HeroStats : UnitStats {
    float fastMoveSpeed = 0, respawnTime = 0, lifeSteal = 0, cooldownReductionPercent = 0, debuffTimeReduction = 0;
    BonusDamageItem bonusDamageFromArmour{0, 0, StatType::ARMOR};
    BonusDamageItem bonusDamageFromResistance{0, 0, StatType::RESISTANCE};
    BonusDamageItem ignoredArmour{0, 0, StatType::ARMOR};
    BonusDamageItem ignoredResistance{0, 0, StatType::RESISTANCE};
    BonusAffectItem respawnDamageReduction{}, respawnDebuffImmunity{};

    // A stat never falls below 0.
    static void Add(float& stat, float change) { stat = std::max(stat + change, 0.f); }
    void AddDamage(float change);  // to all four
    // Puts a bonus on top of a total; a hero without a bow gains no range, one who never runs no running speed.
    void AddStats(const HeroStats& other, bool isRangedUnit, bool hasDifferentMoveSpeed);
    void ClampToLimits();
};
