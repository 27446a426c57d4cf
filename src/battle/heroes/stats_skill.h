#pragma once
#include "base_hero_skill.h"

// A skill that raises some of the hero's stats depending on other stats. The stats at the start of a battle already
// include this bonus, but not what it gains from buffs such as the cup's. During the battle effects can change the
// stats, too, so the skill adapts the bonus once a second.
class StatsSkill : public BaseHeroSkill, public ISpawnListener {
public:
    void OnSpawn() override;

private:
    void UpdateStats();
    float m_lastResistance = 0, m_lastDamage = 0;  // at the last check
};
