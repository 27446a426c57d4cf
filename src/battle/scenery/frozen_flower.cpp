#include "frozen_flower.h"

#include "battle/effects/effect_spawner.h"
#include "battle/missiles/areas/frost_nova.h"
#include "battle/missiles/bullet_spawner.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(FrozenFlower)

void FrozenFlower::Activate() {
    const Vec3 place = GetNode().Position();
    EffectSpawner::GetEffect(EffectId::FROZEN_FLOWER)->Init(place);
    if (auto* nova = BulletSpawner::GetBullet<FrostNova>(BulletId::FROST_NOVA, place)) nova->Init(radius, freezeTime);
}
