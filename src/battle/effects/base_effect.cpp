#include "base_effect.h"

#include "effect_spawner.h"
#include "picture/scene_assets.h"

REGISTER_COMPONENT(BaseEffect)

void BaseEffect::Init(const Vec3& position) {
    SetPosition(position);
    Init();
}

void BaseEffect::Init() {
    ShowPicture();
    if (duration > 0) Invoke<&BaseEffect::ReturnToPool>(duration);
}

void BaseEffect::ShowPicture() {
    if (Effect* old = m_picture) old->End();
    m_picture = nullptr;
    const EffectConfig* line = SceneAssets::Get() ? SceneAssets::Get()->effects.FindEffect(id) : nullptr;
    if (!line) return;
    if (duration <= 0) duration = line->length;
    if (line->pictures.empty() && line->particles.empty()) return;
    m_picture = &Effect::Show(id, GetNode().Position(), size, variant);
    m_picture->SetFacingRight(m_isFacingRight);
}

void BaseEffect::ReturnToPool() { EffectSpawner::ReturnEffect(this); }

void BaseEffect::SetData(float time, const Vec3& position, bool isFlip, float scale) {
    SetTime(time);
    SetPosition(position);
    SetSize(scale);
    SetFacingRight(isFlip);
}

void BaseEffect::SetPosition(const Vec3& position) {
    GetNode().SetPosition(position);
    if (Effect* picture = m_picture) picture->GetNode().SetPosition(position);
}
