#pragma once
#include "design/units/hero_stats.h"
#include "design/units/stat_limits.h"

// A skill that permanently raises the hero's stats. The bonus can depend on the hero's other stats. The hero's stats
// at the start of a battle already include the bonus. During the battle, UpdateHeroStats applies the difference
// whenever the stats change. Trial heroes do not get this bonus.
class StatBonusSkill {
public:
    virtual ~StatBonusSkill() = default;
    // Returns the bonus at the skill's current level for a hero with these total stats.
    virtual HeroStats ComputeBonus(const HeroStats& total) const = 0;
    void SetIncludedBonus(const HeroStats& bonus) { m_includedBonus = m_bonus = bonus; }
    void ResetForRevival() { m_bonus = m_includedBonus; }  // revived heroes start with the included bonus

    // Updates a hero in battle, whose critical chance is in whole percents.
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
        hero.ChangeAttackInterval(this, (1 + m_includedBonus.attackSpeedBonus) / (1 + m_bonus.attackSpeedBonus));
    }

private:
    HeroStats m_includedBonus, m_bonus;
};
