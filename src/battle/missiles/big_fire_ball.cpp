#include "big_fire_ball.h"

#include "base/layer_constants.h"
#include "battle/effects/text_effect.h"
#include "battle/statuses/afflict.h"

REGISTER_COMPONENT(BigFireBall)

void BigFireBall::Init(float newDamage, float radius, float effectTime, float slowPercent, float burnPercent,
                       float flightTime, BaseUnit* attacker, const Vec3& destination) {
    damage = newDamage;
    shooter = attacker;
    m_effectTime = effectTime;
    m_slowPercent = slowPercent;
    m_burnPercent = burnPercent;
    Get<Collider>()->SetRadius(radius);
    SetLayer(LayerConstants::DEFAULT);
    Throw(destination, flightTime);
    ShowPicture(1, Velocity());
}

void BigFireBall::OnLand() {
    constexpr float kBurnTime = 0.5f;
    const Vec3 place = GetNode().Position();
    DetachPicture();
    ShowHit(place, Get<Collider>()->Radius());
    TextEffect::Show(TEXT_TYPE::EXPLODE, place + Vec3(0, 1));
    SetLayer(LayerConstants::ENEMY_ONLY);
    Invoke<&BigFireBall::ReturnToPool>(kBurnTime);
}

void BigFireBall::OnTouch(BaseUnit& unit) {
    AttackAsShooter(unit, {damage, DamageType::MAGIC, AttackType::AOE});
    Afflict::Slow(unit, m_slowPercent, m_effectTime);
    Afflict::Burn(unit, unit.maxHealth * m_burnPercent / 100, m_effectTime, shooter);
}
