#include "cleansing_circle.h"

#include "battle/effects/effect_spawner.h"
#include "battle/units/base_unit.h"
#include "cleanse_effect.h"

REGISTER_COMPONENT(CleansingCircle)

void CleansingCircle::SetCleansing(float time, float radius, int layer, const Vec3& position, int effectId) {
    m_time = time;
    m_radius = radius;
    m_layer = layer;
    m_effectId = effectId;
    SetPosition(position);
    SetSize(radius);
}

void CleansingCircle::Init() {
    const uint32_t layers = Physics::DetectedLayers(m_layer);
    for (Collider* body : World::Get().physics.CollidersInCircle(GetNode().Position(), m_radius, layers)) {
        BaseUnit* unit = body->Get<BaseUnit>();
        if (!unit || unit->isDead) continue;
        if (m_time <= 0) {
            unit->RemoveDebuffs();
            continue;
        }
        auto* cleansing = EffectSpawner::GetEffect<CleanseEffect>(m_effectId);
        cleansing->SetData(unit, m_time);
        cleansing->Init();
    }
    BattleEffect::Init();
}
