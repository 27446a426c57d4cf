#include "stats_skill.h"

#include "base_hero.h"
#include "battle/battle.h"
#include "design/skills/stat_bonus_skill.h"

void StatsSkill::OnSpawn() {
    auto* skill = dynamic_cast<StatBonusSkill*>(skillData.get());
    if (!skill || level < 0 || Battle::Current().setup.mode == GameMode::HERO_TRIAL) return;
    skill->ResetForRevival();
    m_lastResistance = m_lastDamage = 0;
    InvokeRepeating<&StatsSkill::UpdateStats>(1, 1);
}

void StatsSkill::UpdateStats() {
    if (myHero->isDead || (m_lastResistance == myHero->resistance && m_lastDamage == myHero->maxRangedDamage)) return;
    dynamic_cast<StatBonusSkill*>(skillData.get())->UpdateHeroStats(*myHero);
    m_lastResistance = myHero->resistance;
    m_lastDamage = myHero->maxRangedDamage;
}
