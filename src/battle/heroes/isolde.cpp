#include "isolde.h"

#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/cutting_bullet.h"

REGISTER_COMPONENT(Isolde)

void Isolde::CallOnAddDeathMarkEffect(const Hit& hit) { onAddDeathMarkEffect.Raise(hit); }

void Isolde::Shoot(BaseUnit& enemy) {
    if (auto* blade = BulletSpawner::GetBullet<CuttingBullet>(missile, FirePoint())) {
        blade->damageType = damageRangeType;
        blade->Init(RandomRangedDamage(), enemy.EffectPoint(), this, Bind<&Isolde::HandleOnBladeHit>(this));
    }
    beginAttackRanged.Raise();
}

void Isolde::HandleOnBladeHit(const Hit& hit) {
    onRangeAttackHitEnemy.Raise(hit);
    CallOnAddDeathMarkEffect(hit);
    DealBonusDamage(*hit.victim);
}
