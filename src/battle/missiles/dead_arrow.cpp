#include "dead_arrow.h"

#include "battle/effects/text_effect.h"

REGISTER_COMPONENT(DeadArrow)

void DeadArrow::Strike(BaseUnit& victim) {
    if (victim.IsType(UnitType::BOSS)) return Arrow::Strike(victim);
    HurtAsShooter(victim, {BaseUnit::kKnockOut, DamageType::KO, AttackType::DAMAGE_OVER_TIME});
    TextEffect::Show(TEXT_TYPE::HEADSHOT, victim.EffectHeadPoint());
}
