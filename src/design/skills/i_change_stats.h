#pragma once
#include "design/units/hero_stats.h"
#include "design/units/stat_limits.h"

// A skill that changes the hero's own numbers, by what they are. The hero's totals hold its bonus already when a
// battle begins; there UpdateHeroStats gives him the difference whenever his numbers change. A hero lent for a
// trial has neither.
class IChangeStats {
public:
    virtual ~IChangeStats() = default;
    // At the record's current level, for a hero with these totals.
    virtual HeroStats ComputeBonus(const HeroStats& total) const = 0;
    void SetIncludedBonus(const HeroStats& bonus) { m_includedBonus = m_bonus = bonus; }
    void ResetForRevival() { m_bonus = m_includedBonus; }  // his next life

    // For a living hero: crits in whole percents, attackSpeed the time between two attacks.
    template<class Hero>
    void UpdateHeroStats(Hero& hero) {
        HeroStats total;
        total.resistance = hero.resistance;
        total.maxRangedDamage = hero.maxRangedDamage - m_bonus.maxRangedDamage;
        m_bonus = ComputeBonus(total);
        hero.minDamage.Add(this, m_bonus.minDamage - m_includedBonus.minDamage);
        hero.maxDamage.Add(this, m_bonus.maxDamage - m_includedBonus.maxDamage);
        hero.minRangedDamage.Add(this, m_bonus.minRangedDamage - m_includedBonus.minRangedDamage);
        hero.maxRangedDamage.Add(this, m_bonus.maxRangedDamage - m_includedBonus.maxRangedDamage);
        hero.critChance.Add(
            this, std::nearbyint(m_bonus.critChance * 100) - std::nearbyint(m_includedBonus.critChance * 100));
        hero.ChangeAttackInterval(this, (1 + m_includedBonus.attackSpeed) / (1 + m_bonus.attackSpeed));
    }

private:
    HeroStats m_includedBonus, m_bonus;
};
