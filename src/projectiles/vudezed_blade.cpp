#include "vudezed_blade.h"

#include "frame/layer_constants.h"

REGISTER_COMPONENT(VudezedBlade)

void VudezedBlade::Init(float amount, const Vec3& aim, BaseUnit* caster, const HitCallback& onHitEnemy) {
    damage = amount;
    shooter = caster;
    m_onHitEnemy = onHitEnemy;
    SetLayer(LayerConstants::ENEMY_ONLY);
    const Vec2 from = GetNode().Position(), way = Vec2(aim) - from;
    Fly(from + way * (flyDistance / std::max(way.Length(), 1e-5f)));
}

void VudezedBlade::OnTouch(BaseUnit& unit) {
    if (unit.isDead) return;
    m_onHitEnemy(damage, damageType, AttackType::RANGED, shooter, &unit);
    HitAsShooter(unit, damage, damageType, AttackType::RANGED);
    if (BaseUnit* caster = shooter; caster && caster->lifeSteal > 0)
        caster->EventTakeDamage(-damage * caster->lifeSteal, DamageType::PHYSICS, AttackType::RANGED, nullptr, caster);
}

void VudezedBlade::OnArrive() {
    LeavePicture();
    PushBulletToPool();
}
