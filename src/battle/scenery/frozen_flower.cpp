#include "frozen_flower.h"

#include "battle/missiles/bullet_id_constants.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/frost_nova.h"
#include "battle/statuses/effect_spawner.h"

REGISTER_COMPONENT(FrozenFlower)

static constexpr int kPollen = 60;

void FrozenFlower::Release() {
    const Vec3 place = GetNode().Position();
    EffectSpawner::GetEffect(kPollen)->Init(place);
    FrostNova* nova = BulletSpawner::GetBullet<FrostNova>(BulletIdConstants::FROST_NOVA, place);
    if (!nova) return;
    nova->GetNode().SetLocalScale({size, size, size});
    nova->Init(timeFreeze);
}
