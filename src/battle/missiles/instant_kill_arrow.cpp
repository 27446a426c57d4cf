#include "instant_kill_arrow.h"

#include "battle/effects/text_effect.h"

REGISTER_COMPONENT(InstantKillArrow)

void InstantKillArrow::Strike(BaseUnit& victim) {
    if (victim.IsType(UnitType::BOSS)) return Arrow::Strike(victim);
    AttackAsShooter(victim, {BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::DAMAGE_OVER_TIME});
    TextEffect::Show(TEXT_TYPE::HEADSHOT, victim.EffectHeadPoint());
}
