#pragma once
#include "base_hero_skill.h"

// Changes the hero's numbers by what others of his numbers are. His totals hold that already when a battle begins; once
// a second he also follows what others have given him or taken from him since.
class StatsSkill : public BaseHeroSkill, public ISpawnListener {
public:
    void OnSpawn() override;

private:
    void UpdateStats();
    float m_lastResistance = 0, m_lastDamage = 0;  // at the last look
};
