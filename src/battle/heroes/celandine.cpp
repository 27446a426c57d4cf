#include "celandine.h"

REGISTER_COMPONENT(Celandine)

void Celandine::UpdateManually() {
    ShootingHero::UpdateManually();
    constexpr float kBetweenLooks = 0.5f;
    if ((m_healCheckDelay -= World::Get().clock.delta) > 0) return;
    m_healCheckDelay = kBetweenLooks;
    if ((myState != HeroState::IDLE && myState != HeroState::RALLY) || target || !canAttack) return;
    if (!CanUseSkill() || !skillModule.canCast) return;  // in the shape of a skeleton she keeps her milk
    BaseHeroSkill* milk = skillModule.GetSkill(1);
    if (milk && skillModule.isSkillFinished && milk->CanPlay()) milk->PlaySkill();
}
