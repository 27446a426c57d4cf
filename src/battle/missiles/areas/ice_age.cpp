#include "ice_age.h"

#include "battle/statuses/afflict.h"

REGISTER_COMPONENT(IceAge)

void IceAge::Init(float newDamage, float freezeTime, float radius) {
    damage = newDamage;
    m_freezeTime = freezeTime;
    Start(GrowingTo(radius));
}

Routine IceAge::GrowingTo(float radius) {
    constexpr float kGrowTime = 0.5f;
    for (float elapsed = 0; elapsed < kGrowTime; elapsed += World::Get().clock.delta) {
        Get<Collider>()->SetRadius(radius * elapsed / kGrowTime);
        co_await NextFrame();
    }
    Get<Collider>()->SetRadius(radius);
    co_await Seconds(Physics::kStep);
    ReturnToPool();
}

void IceAge::OnTouch(BaseUnit& unit) {
    if (!unit.IsType(UnitType::TOWER)) Hurt(unit, {damage, DamageType::MAGIC, AttackType::RANGED});
    Afflict::Freeze(unit, m_freezeTime);
}
