#pragma once
#include "base_hero_skill.h"

// A skill that raises some of the hero's stats depending on others. The initial stats include this bonus already.
// During the battle the skill checks once a second whether effects have changed the stats, and adapts the bonus.
class StatsSkill : public BaseHeroSkill, public ISpawnListener {
public:
    void OnSpawn() override;

private:
    void UpdateStats();
    float m_lastResistance = 0, m_lastDamage = 0;  // at the last check
};
