#include "delayed_hit_bullet.h"

REGISTER_COMPONENT(DelayedHitBullet)

void DelayedHitBullet::Init(float timeCallback, float time, const Delegate<>& onCallback, const Vec3& position,
                            bool isFlip) {
    m_onHit = onCallback;
    GetNode().SetPosition(position);
    Effect::Launch(id, position).SetFacingRight(isFlip);
    Invoke<&DelayedHitBullet::NotifyHit>(timeCallback);
    Invoke<&DelayedHitBullet::ReturnToPool>(std::max(time, timeCallback));
}
