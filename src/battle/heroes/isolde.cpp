#include "isolde.h"

#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/cutting_bullet.h"

REGISTER_COMPONENT(Isolde)

void Isolde::CallOnAddDeathMarkEffect(float damage, DamageType type, AttackType attackType, BaseUnit* attacker,
                                      BaseUnit* victim) {
    OnAddDeathMarkEffect.Raise(damage, type, attackType, attacker, victim);
}

void Isolde::Shoot(BaseUnit& enemy) {
    if (auto* blade = BulletSpawner::GetBullet<CuttingBullet>(missile, FirePoint())) {
        blade->damageType = damageRangeType;
        blade->Init(RandomRangedDamage(), enemy.EffectPoint(), this, Bind<&Isolde::HandleOnBladeHit>(this));
    }
    beginAttackRanged.Raise();
}

void Isolde::HandleOnBladeHit(float damage, DamageType type, AttackType attackType, BaseUnit* attacker,
                              BaseUnit* victim) {
    OnRangeAttackHitEnemy.Raise(damage, type, attackType, attacker, victim);
    CallOnAddDeathMarkEffect(damage, type, attackType, attacker, victim);
}
