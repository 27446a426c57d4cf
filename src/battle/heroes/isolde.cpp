#include "isolde.h"

#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/piercing_bullet.h"

REGISTER_COMPONENT(Isolde)

void Isolde::Shoot(BaseUnit& enemy) {
    if (auto* blade = BulletSpawner::GetBullet<PiercingBullet>(missile, FirePoint())) {
        blade->damageType = rangedDamageType;
        // Not at the body: the blade would fly over flyers and giants, which collide at their feet.
        const Vec3 aim = enemy.Position() + PiercingBullet::kChestOffset;
        blade->Init(RollRangedDamage(), aim, this, Bind<&Isolde::HandleOnBladeHit>(this));
    }
    onThrowBlade.Raise();
}

void Isolde::HandleOnBladeHit(const Hit& hit) {
    onBladeHit.Raise(hit);
    onAddDeathMarkEffect.Raise(hit);
    DealBonusDamage(*hit.victim);
}
