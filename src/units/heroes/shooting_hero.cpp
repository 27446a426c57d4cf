#include "shooting_hero.h"

#include "projectiles/arrow.h"
#include "projectiles/bullet_spawner.h"

REGISTER_COMPONENT(ShootingHero)

Vec3 ShootingHero::FirePoint() const {
    return Position() + Vec3{IsFacingRight() ? -firePoint.x : firePoint.x, firePoint.y, 0};
}

void ShootingHero::HeroAttack() {
    if (attackModule->AttackTypeUnit == AttackType::RANGED) targetRange = target.Get();
    BaseHero::HeroAttack();
}

void ShootingHero::AttackRange() {
    BaseUnit* enemy = targetRange;
    targetRange = nullptr;
    if (!enemy) return;
    if (Arrow* arrow = BulletSpawner::GetBullet<Arrow>(missile, FirePoint())) {
        arrow->damageType = damageRangeType;
        arrow->Init(RandomRangedDamage(), timeFly, this, enemy, Bind<&ShootingHero::HandleOnHit>(this));
    }
}
