#include "celandine.h"

REGISTER_COMPONENT(Celandine)

void Celandine::UpdateManually() {
    ShootingHero::UpdateManually();
    constexpr float kCheckInterval = 0.5f;
    m_healCheckDelay -= World::Get().clock.delta;
    if (m_healCheckDelay > 0) return;
    m_healCheckDelay = kCheckInterval;
    if ((myState != HeroState::IDLE && myState != HeroState::RALLY) || target || !canAttack) return;
    if (!CanUseSkill() || !skillModule.canCast) return;  // silenced, or turned into a skeleton by an enemy
    BaseHeroSkill* healSkill = skillModule.GetSkill(1);
    if (healSkill && skillModule.isSkillFinished && healSkill->CanPlay()) healSkill->PlaySkill();
}
