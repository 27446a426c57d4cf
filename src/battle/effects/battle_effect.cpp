#include "battle_effect.h"

#include "effect_spawner.h"
#include "picture/scene_assets.h"

REGISTER_COMPONENT(BattleEffect)

void BattleEffect::Init(const Vec3& position) {
    SetPosition(position);
    Init();
}

void BattleEffect::Init() {
    ShowPicture();
    if (duration > 0) Invoke<&BattleEffect::ReturnToPool>(duration);
}

void BattleEffect::ShowPicture() {
    if (Effect* previous = m_picture) previous->End();
    m_picture = nullptr;
    const EffectConfig* config = SceneAssets::Get() ? SceneAssets::Get()->effects.FindEffect(id) : nullptr;
    if (!config) return;
    if (duration <= 0) duration = config->length;
    if (config->pictures.empty() && config->particles.empty()) return;
    m_picture = &Effect::Show(id, GetNode().Position(), size, variant);
    m_picture->SetFacingRight(m_isFacingRight);
}

void BattleEffect::ReturnToPool() { EffectSpawner::ReturnEffect(this); }

void BattleEffect::SetData(const Vec3& position, float time, float scale) {
    SetPosition(position);
    SetTime(time);
    SetSize(scale);
}

void BattleEffect::SetPosition(const Vec3& position) {
    GetNode().SetPosition(position);
    if (Effect* picture = m_picture) picture->GetNode().SetPosition(position);
}
