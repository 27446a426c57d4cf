#include "rock_throw.h"

#include "base/layer_constants.h"
#include "battle/effects/text_effect.h"

REGISTER_COMPONENT(RockThrow)

void RockThrow::Init(float newDamage, float radius, float flightTime, BaseUnit* attacker, BaseUnit* victim) {
    if (!victim) return ReturnToPool();
    damage = newDamage;
    m_radius = radius;
    shooter = attacker;
    target = victim;
    Throw(victim->GetFuturePosition(flightTime), flightTime);
    ShowPicture();
    throwSound.Play();
}

void RockThrow::OnLand() {
    const Vec3 place = GetNode().Position();
    ShowHit(place, m_radius);
    TextEffect::Show(TEXT_TYPE::EXPLODE, place + Vec3(0, 1));
    ForEachUnitAround(m_radius, LayerConstants::ENEMY_ONLY, [this](BaseUnit& unit) { Strike(unit); });
    ReturnToPool();
}

float RockThrow::DamageTo(const BaseUnit& unit) const {
    constexpr float kSplashFactor = 0.6f;
    return target == &unit ? damage : kSplashFactor * damage;
}

void RockThrow::Strike(BaseUnit& unit) {
    if (target == &unit) AttackAsShooter(unit, {DamageTo(unit), DamageType::PHYSICS, AttackType::AOE});
    else Hurt(unit, {DamageTo(unit), DamageType::PHYSICS, AttackType::AOE});
    if (unit.isDead && unit.mySize == UnitSize::TINY) ExplodeBody(unit);
}

void RockThrow::ExplodeBody(BaseUnit& unit) const {
    Effect::Show(bodyExplosion, unit.Position());
    if (unit.myAnim) unit.myAnim->opacity = 0;
}
