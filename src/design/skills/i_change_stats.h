#pragma once
#include "design/units/hero_stats.h"
#include "design/units/stat_limits.h"

// A skill that changes the hero's own numbers, by what they are. The hero's totals hold its bonus already when a
// battle begins; there CalculateStatsChange gives him the difference whenever his numbers change. A hero lent for a
// trial has neither.
class IChangeStats {
public:
    virtual ~IChangeStats() = default;
    // At the record's current level, for a hero with these totals.
    virtual HeroStats Bonus(const HeroStats& total) const = 0;
    void ResetChange(const HeroStats& inTotals) { m_inTotals = m_bonus = inTotals; }
    void BeginAnew() { m_bonus = m_inTotals; }  // his next life

    // For a living hero: crits in whole percents, attackSpeed the time between two attacks.
    template<class Hero>
    void CalculateStatsChange(Hero& hero) {
        HeroStats now;
        now.resistance = hero.resistance;
        now.maxRangedDamage = hero.maxRangedDamage - m_bonus.maxRangedDamage;
        m_bonus = Bonus(now);
        hero.minDamage.Add(this, m_bonus.minDamage - m_inTotals.minDamage);
        hero.maxDamage.Add(this, m_bonus.maxDamage - m_inTotals.maxDamage);
        hero.minRangedDamage.Add(this, m_bonus.minRangedDamage - m_inTotals.minRangedDamage);
        hero.maxRangedDamage.Add(this, m_bonus.maxRangedDamage - m_inTotals.maxRangedDamage);
        hero.critChance.Add(this,
                            std::nearbyint(m_bonus.critChance * 100) - std::nearbyint(m_inTotals.critChance * 100));
        hero.ChangeAttackSpeed(this, (1 + m_inTotals.attackSpeed) / (1 + m_bonus.attackSpeed));
    }

private:
    HeroStats m_inTotals, m_bonus;
};
