#include "fling_area.h"

#include "battle/effects/effect_spawner.h"
#include "battle/statuses/fly_away_effect.h"
#include "battle/statuses/immortal_effect.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(FlingArea)

void FlingArea::Init(int direction, float radius) {
    constexpr float kLifetime = 0.2f;
    m_direction = direction;
    Get<Collider>()->SetRadius(radius);
    Invoke<&FlingArea::ReturnToPool>(kLifetime);
}

void FlingArea::OnTouch(BaseUnit& unit) {
    if (unit.IsType(UnitType::FLY) || unit.HasEffect<ImmortalEffect>()) return;
    Hurt(unit, {BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::DAMAGE_OVER_TIME});
    if (!unit.isDead) return;
    Effect::Show(EffectId::BLOW_UP_SPLASH, unit.Position()).SetFacingRight(m_direction > 0);
    EffectSpawner::GetEffect<FlyAwayEffect>(EffectId::BLOW_UP)->Init(m_direction, unit);
    if (unit.myAnim) unit.myAnim->opacity = 0;  // FlyAwayEffect draws the body instead
}
