#include "celandine.h"

REGISTER_COMPONENT(Celandine)

void Celandine::UpdateManually() {
    ShootingHero::UpdateManually();
    constexpr float kBetweenLooks = 0.5f;
    if ((m_untilNextLook -= World::Get().clock.delta) > 0) return;
    m_untilNextLook = kBetweenLooks;
    if ((myState != HeroState::IDLE && myState != HeroState::RALLY) || target || !canAttack) return;
    if (!CheckCanUseSkill() || !skillModule.canSkill) return;  // in the shape of a skeleton she keeps her milk
    BaseHeroSkill* milk = skillModule.GetSkill(1);
    if (milk && skillModule.isPlaySkillFinish && milk->CheckCondition()) milk->PlaySkill();
}
