#include "buff_damage.h"

#include "battle/effects/effect_spawner.h"
#include "battle/statuses/berserk_effect.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(BuffDamage)

void BuffDamage::Init(float radius, float damagePercent, float speedPercent, float time) {
    constexpr float kRoar = 0.5f;
    m_damagePercent = damagePercent;
    m_speedPercent = speedPercent;
    m_time = time;
    Get<Collider>()->SetRadius(radius);
    Invoke<&BuffDamage::PushBulletToPool>(kRoar);
}

void BuffDamage::OnTouch(BaseUnit& unit) {
    auto* rage = EffectSpawner::GetEffect<BerserkEffect>(EffectId::RAGE_STEAM);
    rage->SetBerserkData(&unit, m_damagePercent, m_speedPercent, 0, m_time);
    rage->Init();
}
