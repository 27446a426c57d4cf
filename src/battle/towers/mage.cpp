#include "mage.h"

#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/magic_ball.h"
#include "battle/units/hit.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(Mage)

Vec3 Mage::FirePoint() const { return Position() + Vec3(IsFacingRight() ? -firePoint.x : firePoint.x, firePoint.y); }

void Mage::BeginAttack(BaseUnit& enemy) {
    target = &enemy;
    SetFacingRight(enemy.Position().x > Position().x);
    if (myAnim) myAnim->SetTrigger("attack");
}

void Mage::Attack() {
    if (!target) return;
    attackSound.Play();
    Shoot(RollRangedDamage(), target->HasEffect(EffectId::MAGE_STACK_MARK_EFFECT));
}

void Mage::Shoot(float damage, bool isMarked) {
    if (auto* magic = BulletSpawner::GetBullet<MagicBall>(ball, FirePoint()))
        magic->Init(damage, this, target, onHitTarget, isMarked);
}

float Mage::DamageBeforeArmor(const Hit& hit) {
    if (!hit.victim || hit.damageType != DamageType::MAGIC) return hit.damage;
    return PiercingDamage(hit.damage, hit.victim->resistance, resistancePenetration);
}
