#pragma once
#include "base/types/stat_type.h"
#include "unit_stats.h"

#include <algorithm>

// Bonus damage from runes: with this chance, a hit also deals this fraction of the target's armor or resistance.
struct BonusDamage {
    float fraction = 0, chance = 0;
    ::StatType statType = ::StatType::HEALTH;  // ARMOR or RESISTANCE
    void Add(const BonusDamage& bonus);        // adds the fractions and keeps the higher chance
};

// A hero's base stats, total stats, or the bonuses from one source, such as runes. In bonuses, respawnTime is a
// reduction in seconds. Critical hits, life steal and cooldown reduction are fractions.
struct HeroStats : UnitStats {
    float attackSpeedBonus = 0;  // only in bonuses: the fraction by which attacks get faster
    float fastMoveSpeed = 0, respawnTime = 0, lifeSteal = 0, cooldownReduction = 0, debuffTimeReduction = 0;
    BonusDamage bonusDamageFromArmor{0, 0, StatType::ARMOR};
    BonusDamage bonusDamageFromResistance{0, 0, StatType::RESISTANCE};
    float ignoredArmor = 0, ignoredResistance = 0;  // fractions of the target's armor and resistance
    // After a revival, heroes take less damage by this fraction and accept no debuffs, for this number of seconds.
    float reviveDamageReduction = 0, reviveProtectionTime = 0;

    // A stat never falls below 0.
    static void Add(float& stat, float change) { stat = std::max(stat + change, 0.f); }
    void AddDamage(float change);  // to all four damage values
    // Adds bonuses to total stats, except attackSpeedBonus.
    void AddStats(const HeroStats& other, bool hasRangedAttack, bool canRun);
    void ClampToLimits();
};
