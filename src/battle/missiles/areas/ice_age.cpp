#include "ice_age.h"

#include "battle/statuses/afflict.h"

REGISTER_COMPONENT(IceAge)

void IceAge::Init(float amount, float timeFreeze, float radius) {
    damage = amount;
    m_freezeTime = timeFreeze;
    Start(GrowingTo(radius));
}

Routine IceAge::GrowingTo(float radius) {
    constexpr float kTime = 0.5f;
    for (float passed = 0; passed < kTime; passed += World::Get().clock.delta) {
        Get<Collider>()->SetRadius(radius * passed / kTime);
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
