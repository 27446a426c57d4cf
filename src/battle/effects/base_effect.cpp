#include "base_effect.h"

#include "effect_spawner.h"
#include "picture/gallery.h"

REGISTER_COMPONENT(BaseEffect)

void BaseEffect::Init(const Vec3& position) {
    SetPosition(position);
    Init();
}

void BaseEffect::Init() {
    ShowPicture();
    if (liveTime > 0) Invoke<&BaseEffect::PushEffect>(liveTime);
}

void BaseEffect::ShowPicture() {
    if (Effect* old = m_picture) old->End();
    m_picture = nullptr;
    const EffectLine* line = Gallery::Get() ? Gallery::Get()->effects.Effect(id) : nullptr;
    if (!line) return;
    if (liveTime <= 0) liveTime = line->length;
    if (line->show.empty() && line->bits.empty()) return;
    m_picture = &Effect::Show(id, GetNode().Position(), size, kind);
    m_picture->FaceRight(m_isFlip);
}

void BaseEffect::PushEffect() { EffectSpawner::PushEffect(this); }

void BaseEffect::SetData(float time, const Vec3& position, bool isFlip, float scale) {
    SetTime(time);
    SetPosition(position);
    SetSize(scale);
    SetDirection(isFlip);
}

void BaseEffect::SetPosition(const Vec3& position) {
    GetNode().SetPosition(position);
    if (Effect* picture = m_picture) picture->GetNode().SetPosition(position);
}
