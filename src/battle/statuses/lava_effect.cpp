#include "lava_effect.h"

#include "affect_stat_effect.h"
#include "base/layer_constants.h"
#include "battle/effects/effect_spawner.h"
#include "battle/units/base_unit.h"
#include "ids/effect_id.h"
#include "poison_effect.h"

REGISTER_COMPONENT(LavaEffect)

constexpr float kBurnInterval = 2;  // seconds

void LavaEffect::OnCreate() {
    GetNode().SetLayer(LayerConstants::ENEMY_ONLY);
    GetNode().Add<Collider>();
}

void LavaEffect::Init(float healthFractionPerSecond, float slow, float effectTime, float lifeTime, float radius,
                      const Vec3& position) {
    m_healthFraction = healthFractionPerSecond;
    m_slow = slow;
    m_effectTime = effectTime;
    SetData(position, lifeTime, radius);
    Get<Collider>()->SetRadius(radius);
    Init();
    InvokeRepeating<&LavaEffect::Burn>(kBurnInterval, kBurnInterval);
}

void LavaEffect::OnContactBegin(Collider& other) {
    BaseUnit* unit = other.Get<BaseUnit>();
    if (!unit || unit->IsType(UnitType::FLY)) return;
    m_victims.push_back(unit);
    Burn();
}

void LavaEffect::OnContactEnd(Collider& other) {
    if (BaseUnit* unit = other.Get<BaseUnit>()) std::erase(m_victims, unit);
}

void LavaEffect::Burn() {
    constexpr int kId = EffectId::LAVA_IGNITE;
    for (BaseUnit* unit : m_victims) {
        if (!unit) continue;
        if (StatusEffect* burning = unit->FindEffect(kId)) {
            burning->RestartDuration();
        } else {
            auto* burn = EffectSpawner::GetEffect<PoisonEffect>(kId);
            burn->SetPoisonData(unit, unit->maxHealth * m_healthFraction, m_effectTime);
            burn->Init();
        }
        if (m_slow > 0 && unit->HasEffect(kId))
            AffectStatEffect::ChangeStat(*unit, EFFECT_TYPE::MOVE_SPEED, StatType::MOVE_SPEED, {.fraction = -m_slow},
                                         kBurnInterval);
    }
}
