#include "shooting_hero.h"

#include "battle/missiles/arrow.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/magic_ball.h"

REGISTER_COMPONENT(ShootingHero)

Vec3 ShootingHero::FirePoint() const {
    return Position() + Vec3{IsFacingRight() ? -firePoint.x : firePoint.x, firePoint.y, 0};
}

void ShootingHero::BeginAttack() {
    if (isShooting) rangedTarget = target.Get();
    BaseHero::BeginAttack();
}

void ShootingHero::Attack() {
    BaseHero::Attack();
    if (BaseUnit* enemy = target; enemy && attackEffect >= 0) Effect::Show(attackEffect, enemy->DrawnEffectPoint());
}

void ShootingHero::RangedAttack() {
    BaseUnit* enemy = rangedTarget;
    rangedTarget = nullptr;
    if (!enemy) return;
    PlaySound(SoundType::ATTACK_RANGE);
    if (shotEffect >= 0) Effect::Show(shotEffect, FirePoint());
    Shoot(*enemy);
}

void ShootingHero::Shoot(BaseUnit& enemy) {
    BaseBullet* bullet = BulletSpawner::GetBullet(missile, FirePoint());
    if (!bullet) return;
    const UnitCallback done = Bind<&ShootingHero::HandleOnHit>(this);
    bullet->damageType = rangedDamageType;
    if (Arrow* arrow = bullet->As<Arrow>()) arrow->Init(RollRangedDamage(), flightTime, this, &enemy, done);
    else if (MagicBall* ball = bullet->As<MagicBall>()) ball->Init(RollRangedDamage(), this, &enemy, done);
}
