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
    FrostNova* nova = BulletSpawner::GetBullet<FrostNova>(BulletId::FROST_NOVA, place);
    if (!nova) return;
    nova->GetNode().SetLocalScale({EffectRadius(), EffectRadius(), 1});
    nova->Init(freezeTime);
}
