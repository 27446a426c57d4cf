#include "enemy_mage.h"

#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/magic_ball.h"

REGISTER_COMPONENT(EnemyMage)

void EnemyMage::Shoot(BaseUnit* unit, float damage) {
    if (auto* ball = BulletSpawner::GetBullet<MagicBall>(bulletId, GetFirePoint())) ball->Init(damage, this, unit);
}
