#include "pictured_blow.h"

REGISTER_COMPONENT(PicturedBlow)

void PicturedBlow::Init(float timeCallback, float time, const Delegate<>& onCallback, const Vec3& position,
                        bool isFlip) {
    m_onCallback = onCallback;
    GetNode().SetPosition(position);
    Effect::Launch(id, position).FaceRight(isFlip);
    Invoke<&PicturedBlow::Tell>(timeCallback);
    Invoke<&PicturedBlow::PushBulletToPool>(std::max(time, timeCallback));
}
