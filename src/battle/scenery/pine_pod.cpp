#include "pine_pod.h"

#include "base/sound/sound_manager.h"
#include "battle/missiles/areas/damage_circle.h"
#include "battle/missiles/areas/stun_circle.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/statuses/effect_spawner.h"
#include "design/base_data.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(PinePod)

void PinePod::OnStart() {
    ChargedScenery::OnStart();
    cooldown = BaseData::Instance().pinePod->Cooldown;
}

void PinePod::Release() {
    const PinePodData& data = *BaseData::Instance().pinePod;
    const Vec3 place = GetNode().Position();
    if (auto* blast = BulletSpawner::GetBullet<DamageCircle>(BulletId::DAMAGE_CIRCLE))
        blast->Init(data.Region, {.damage = data.Damage, .type = data.damageType, .place = place});
    if (auto* stun = data.StunTime > 0 ? BulletSpawner::GetBullet<StunCircle>(BulletId::STUN_CIRCLE) : nullptr)
        stun->Init(data.Region, data.StunTime, place, 0.1f);
    BaseEffect& burst = *EffectSpawner::GetEffect(EffectId::YELLOW_REGION);
    burst.SetSize(data.Region);
    burst.Init(place);
    SoundManager::PlaySound(sound);
}
