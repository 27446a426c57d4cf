#pragma once
#include "design/units/hero_stats.h"
#include "design/units/stat_limits.h"

// A skill that changes the hero's own numbers, by what they are. The hero's totals hold its bonus already when a
// battle begins; there CalculateStatsChange gives him the difference whenever his numbers change.
class IChangeStats {
public:
    virtual ~IChangeStats() = default;
    // At the record's current level, for a hero with these totals.
    virtual BaseHeroCacheData Bonus(const BaseHeroCacheData& total) const = 0;
    void ResetChange(const BaseHeroCacheData& inTotals) { m_inTotals = m_bonus = inTotals; }

    // For a living hero: crits in whole percents, attackSpeed the time between two attacks.
    template<class Hero>
    void CalculateStatsChange(Hero& hero) {
        BaseHeroCacheData now;
        now.Resistance = hero.resistance;
        now.MaxRangedDamage = hero.maxRangedDamage - m_bonus.MaxRangedDamage;
        m_bonus = Bonus(now);
        hero.minDamage.Add(this, m_bonus.MinDamage - m_inTotals.MinDamage);
        hero.maxDamage.Add(this, m_bonus.MaxDamage - m_inTotals.MaxDamage);
        hero.minRangedDamage.Add(this, m_bonus.MinRangedDamage - m_inTotals.MinRangedDamage);
        hero.maxRangedDamage.Add(this, m_bonus.MaxRangedDamage - m_inTotals.MaxRangedDamage);
        hero.critChance.Add(this,
                            std::nearbyint(m_bonus.CritChance * 100) - std::nearbyint(m_inTotals.CritChance * 100));
        hero.ChangeAttackSpeed(this, (1 + m_inTotals.AttackSpeed) / (1 + m_bonus.AttackSpeed));
    }

private:
    BaseHeroCacheData m_inTotals, m_bonus;
};
