#pragma once
#include "base_hero_skill.h"

// Changes the hero's numbers by what others of his numbers are. His totals hold that already when a battle begins; once
// a second he also follows what others have given him or taken from him since.
class StatsSkill : public BaseHeroSkill, public IInitializable {
public:
    void Initialize() override;

private:
    void Look();
    float m_resistance = 0, m_damage = 0;  // at the last look
};
