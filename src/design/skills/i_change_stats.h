#pragma once
#include "design/hero_stats.h"
#include "design/stats_utils.h"

// A skill that changes the hero's own numbers, by what they are. The hero's totals hold its bonus already when a
// battle begins; there CalculateStatsChange takes back what it gave and gives anew whenever his numbers change.
class IChangeStats {
public:
    virtual ~IChangeStats() = default;
    // At the record's current level, for a hero with these totals.
    virtual BaseHeroCacheData Bonus(const BaseHeroCacheData& total) const = 0;
    void ResetChange(const BaseHeroCacheData& inTotals) { m_change = inTotals; }

    // For a living hero: crits in whole percents, attackSpeed the time between two attacks.
    template<class Hero>
    void CalculateStatsChange(Hero& hero) {
        hero.minDamage -= m_change.MinDamage;
        hero.maxDamage -= m_change.MaxDamage;
        hero.minRangedDamage -= m_change.MinRangedDamage;
        hero.maxRangedDamage -= m_change.MaxRangedDamage;
        BaseHeroCacheData now;
        now.Resistance = hero.resistance;
        now.MaxRangedDamage = hero.maxRangedDamage;
        const BaseHeroCacheData bonus = Bonus(now);
        hero.minDamage += bonus.MinDamage;
        hero.maxDamage += bonus.MaxDamage;
        hero.minRangedDamage += bonus.MinRangedDamage;
        hero.maxRangedDamage += bonus.MaxRangedDamage;
        hero.critChance += int(std::nearbyint(bonus.CritChance * 100)) - int(std::nearbyint(m_change.CritChance * 100));
        hero.attackSpeed =
            StatsUtils::ClampAttackSpeed(hero.attackSpeed * (1 + m_change.AttackSpeed) / (1 + bonus.AttackSpeed));
        m_change = bonus;
    }

private:
    BaseHeroCacheData m_change;
};
