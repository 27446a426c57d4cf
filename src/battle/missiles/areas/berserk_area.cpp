#include "berserk_area.h"

#include "battle/effects/effect_spawner.h"
#include "battle/statuses/berserk_effect.h"

REGISTER_COMPONENT(BerserkArea)

void BerserkArea::Init(float radius, float damageBonus, float speedBonus, float rageTime) {
    constexpr float kLifetime = 0.5f;
    m_damageBonus = damageBonus;
    m_speedBonus = speedBonus;
    m_rageTime = rageTime;
    Get<Collider>()->SetRadius(radius);
    Invoke<&BerserkArea::ReturnToPool>(kLifetime);
}

void BerserkArea::OnTouch(BaseUnit& unit) {
    auto* effect = EffectSpawner::GetEffect<BerserkEffect>(rage);
    effect->SetBerserkData(&unit, m_damageBonus, m_speedBonus, 0, m_rageTime);
    effect->Init();
}
