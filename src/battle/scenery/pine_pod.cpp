#include "pine_pod.h"

#include "base/sound/sound_manager.h"
#include "battle/missiles/areas/stun_circle.h"
#include "design/maps/map_tables.h"
#include "ids/effect_id.h"
#include "picture/effect.h"

REGISTER_COMPONENT(PinePod)

void PinePod::OnStart() {
    ChargedScenery::OnStart();
    cooldown = Tables::pinePods[0]->cooldown;
}

float PinePod::EffectRadius() const { return Tables::pinePods[0]->radius; }

void PinePod::Activate() {
    const auto data = Tables::pinePods[0];
    const Vec3 place = GetNode().Position();
    StunCircle::Explode(place, data->radius, data->damage, data->damageType, data->stunTime);
    Effect::Show(EffectId::PINE_POD_BURST, place).FillCircle(data->radius);
    SoundManager::PlaySound(sound);
}
