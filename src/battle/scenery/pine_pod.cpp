#include "pine_pod.h"

#include "base/sound/sound_manager.h"
#include "battle/missiles/areas/damage_circle.h"
#include "battle/missiles/areas/stun_circle.h"
#include "battle/missiles/bullet_spawner.h"
#include "design/maps/map_tables.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "picture/effect.h"

REGISTER_COMPONENT(PinePod)

void PinePod::OnStart() {
    ChargedScenery::OnStart();
    cooldown = Tables::pinePods[0]->cooldown;
}

float PinePod::EffectRadius() const { return Tables::pinePods[0]->radius; }

void PinePod::Activate() {
    const auto row = Tables::pinePods[0];
    const PinePodData& data = *row;
    const Vec3 place = GetNode().Position();
    if (auto* blast = BulletSpawner::GetBullet<DamageCircle>(BulletId::DAMAGE_CIRCLE))
        blast->Init(EffectRadius(), {.damage = data.damage, .type = data.damageType, .position = place});
    if (auto* stun = data.stunTime > 0 ? BulletSpawner::GetBullet<StunCircle>(BulletId::STUN_CIRCLE) : nullptr)
        stun->Init(EffectRadius(), data.stunTime, place, 0.1f);
    Effect::Show(EffectId::PINE_POD_BURST, place).FillCircle(EffectRadius());
    SoundManager::PlaySound(sound);
}
