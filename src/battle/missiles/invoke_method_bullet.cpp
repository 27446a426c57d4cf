#include "invoke_method_bullet.h"

REGISTER_COMPONENT(InvokeMethodBullet)

void InvokeMethodBullet::Init(float timeCallback, float time, const Delegate<>& onCallback, const Vec3& position,
                              bool isFlip) {
    m_onCallback = onCallback;
    GetNode().SetPosition(position);
    Effect::Launch(id, position).FaceRight(isFlip);
    Invoke<&InvokeMethodBullet::Tell>(timeCallback);
    Invoke<&InvokeMethodBullet::PushBulletToPool>(std::max(time, timeCallback));
}
