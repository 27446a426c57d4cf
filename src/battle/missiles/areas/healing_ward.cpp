#include "healing_ward.h"

#include "base/layer_constants.h"
#include "battle/effects/effect_spawner.h"
#include "battle/statuses/healing_effect.h"
#include "battle/statuses/immortal_effect.h"

REGISTER_COMPONENT(HealingWard)

void HealingWard::Init(float radius, float lifetime, float healPerSec, float immortalTime) {
    constexpr float kImmortalityWindow = 0.2f;
    m_healPerSec = healPerSec;
    m_immortalTime = immortalTime;
    m_grantsImmortality = true;
    Get<Collider>()->SetRadius(radius);
    SetLayer(LayerConstants::ALLY_ONLY);
    sound.Play();
    ShowPicture();
    Picture()->FillCircle(radius);
    Invoke<&HealingWard::StopGrantingImmortality>(kImmortalityWindow);
    Invoke<&HealingWard::Fade>(lifetime);
}

void HealingWard::OnTouch(BaseUnit& unit) {
    auto* effect = EffectSpawner::GetEffect<HealingEffect>(healing);
    effect->SetHealingData(&unit, m_healPerSec, 0);
    effect->Init();
    if (!m_grantsImmortality || m_immortalTime <= 0) return;
    unit.RemoveDebuffs();
    auto* immortality = EffectSpawner::GetEffect<ImmortalEffect>(halo);
    immortality->SetData(&unit, m_immortalTime, unit.HeightRatio());
    immortality->Init();
}

void HealingWard::OnLeave(BaseUnit& unit) { unit.RemoveAllEffects(healing); }

void HealingWard::Fade() {
    constexpr float kContactTime = 0.5f;
    SetLayer(LayerConstants::DEFAULT);
    DetachPicture();
    Invoke<&HealingWard::ReturnToPool>(kContactTime);
}
