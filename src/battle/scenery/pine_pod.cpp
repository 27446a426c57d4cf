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

float PinePod::Reach() const { return Tables::pinePods[0]->region; }

void PinePod::Release() {
    const auto row = Tables::pinePods[0];
    const PinePodData& data = *row;
    const Vec3 place = GetNode().Position();
    if (auto* blast = BulletSpawner::GetBullet<DamageCircle>(BulletId::DAMAGE_CIRCLE))
        blast->Init(Reach(), {.damage = data.damage, .type = data.damageType, .place = place});
    if (auto* stun = data.stunTime > 0 ? BulletSpawner::GetBullet<StunCircle>(BulletId::STUN_CIRCLE) : nullptr)
        stun->Init(Reach(), data.stunTime, place, 0.1f);
    Effect::Show(EffectId::PINE_POD_BURST, place).Fill(Reach());
    SoundManager::PlaySound(sound);
}
