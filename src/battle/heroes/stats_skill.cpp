#include "stats_skill.h"

#include "base_hero.h"
#include "battle/battle.h"
#include "design/skills/i_change_stats.h"

void StatsSkill::Initialize() {
    auto* skill = dynamic_cast<IChangeStats*>(allLevels.get());
    if (!skill || level < 0 || Battle::Now().setup.mode == GameMode::HERO_TRIAL) return;
    skill->BeginAnew();
    m_resistance = myHero->resistance;
    m_damage = myHero->maxRangedDamage;
    InvokeRepeating<&StatsSkill::Look>(1, 1);
}

void StatsSkill::Look() {
    if (myHero->isDead || (m_resistance == myHero->resistance && m_damage == myHero->maxRangedDamage)) return;
    dynamic_cast<IChangeStats*>(allLevels.get())->CalculateStatsChange(*myHero);
    m_resistance = myHero->resistance;
    m_damage = myHero->maxRangedDamage;
}
