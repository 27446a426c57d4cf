#include "enemy_bow.h"

#include "battle/missiles/arrow.h"
#include "battle/missiles/bullet_spawner.h"

REGISTER_COMPONENT(EnemyBow)

void EnemyBow::Shoot(BaseUnit* unit, float damage) {
    if (auto* arrow = BulletSpawner::GetBullet<Arrow>(bulletId, GetFirePoint()))
        arrow->Init(damage, flightTime, this, unit);
}
