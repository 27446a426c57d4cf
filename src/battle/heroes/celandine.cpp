#include "celandine.h"

REGISTER_COMPONENT(Celandine)

void Celandine::UpdateManually() {
    ShootingHero::UpdateManually();
    constexpr float kBetweenLooks = 0.5f;
    if ((m_untilNextLook -= World::Get().clock.delta) > 0) return;
    m_untilNextLook = kBetweenLooks;
    if ((myState != StateUnit::IDLE && myState != StateUnit::RALLY) || target || !canAttack) return;
    if (!CheckCanUseSkill() || !skillModule.canSkill) return;  // in the shape of a skeleton she keeps her milk
    BaseSkillHero* milk = skillModule.GetSkill(1);
    if (milk && skillModule.isPlaySkillFinish && milk->CheckCondition()) milk->PlaySkill();
}
