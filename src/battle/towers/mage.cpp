#include "mage.h"

#include "battle/missiles/magic_ball.h"
#include "battle/units/hit.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(Mage)

void Mage::BeginAttack(BaseUnit& enemy) {
    AimAt(enemy);
    if (myAnim) myAnim->SetTrigger("attack");
}

void Mage::Attack() {
    if (!target) return;
    shotSound.Play();
    Shoot(RollRangedDamage(), target->HasEffect(EffectId::MAGE_STACK_MARK_EFFECT));
}

void Mage::Shoot(float damage, bool isMarked) {
    if (auto* magic = SpawnMissile<MagicBall>(ball)) magic->Init(damage, this, target, onHitTarget, isMarked);
}

float Mage::DamageBeforeArmor(const Hit& hit) {
    if (!hit.victim || hit.damageType != DamageType::MAGIC) return hit.damage;
    return PiercingDamage(hit.damage, hit.victim->resistance, resistancePenetration);
}
