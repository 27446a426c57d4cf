#include "dragon_fire.h"

REGISTER_COMPONENT(DragonFire)

constexpr float kTick = 0.25f;

void DragonFire::Init(float damagePerSec, const Vec3& start, const Vec3& destination) {
    damage = damagePerSec * kTick;
    m_enemies.clear();
    GetNode().SetPosition(destination);
    m_stream = &Effect::Launch(id, start);
    m_stream->StretchTo(destination);
    InvokeRepeating<&DragonFire::DealDamage>(kTick, kTick);
}

void DragonFire::OnTouch(BaseUnit& unit) {
    if (!unit.IsType(UnitType::FLY)) m_enemies.push_back(&unit);
}

void DragonFire::OnLeave(BaseUnit& unit) { std::erase(m_enemies, &unit); }

void DragonFire::DealDamage() {
    for (BaseUnit* unit : std::vector(m_enemies))
        if (unit) Hurt(*unit, {damage, DamageType::DIRECT, AttackType::DAMAGE_OVER_TIME});
}

void DragonFire::ReturnToPool() {
    if (Effect* stream = m_stream) stream->End();
    m_stream = nullptr;
    BaseBullet::ReturnToPool();
}
