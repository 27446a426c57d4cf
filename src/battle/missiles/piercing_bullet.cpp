#include "piercing_bullet.h"

#include "base/layer_constants.h"

REGISTER_COMPONENT(PiercingBullet)

void PiercingBullet::OnCreate() {
    m_radius = Get<Collider>()->Radius();
    Get<Collider>()->SetOffset(kChestOffset * -1);
}

void PiercingBullet::Init(float newDamage, const Vec3& aim, BaseUnit* caster, const HitCallback& onHitEnemy,
                          float size) {
    damage = newDamage;
    shooter = caster;
    m_onHitEnemy = onHitEnemy;
    Get<Collider>()->SetRadius(m_radius * size);
    SetLayer(LayerConstants::ENEMY_ONLY);
    const Vec2 from = GetNode().Position(), path = Vec2(aim) - from;
    Fly(flyDistance > 0 ? from + path * (flyDistance / std::max(path.Length(), 1e-5f)) : Vec2(aim));
    if (size != 1) ShowPicture(size, path);
}

void PiercingBullet::OnTouch(BaseUnit& unit) {
    if (unit.isDead || target == &unit) return;
    m_onHitEnemy({damage, damageType, attackType, shooter, &unit});
    if (damage <= 0) return;
    ShowHit(unit);
    AttackAsShooter(unit, {damage, damageType, attackType});
    if (BaseUnit* caster = shooter) caster->Heal(damage * caster->lifeSteal);
}

void PiercingBullet::OnArrive() {
    if (!target) DetachPicture();  // the many small blades that start inside an enemy would litter the ground
    ReturnToPool();
}
