#include "delayed_hit_bullet.h"

REGISTER_COMPONENT(DelayedHitBullet)

void DelayedHitBullet::Init(float hitDelay, float lifetime, const Delegate<>& onHit, const Vec3& position,
                            bool isFacingRight) {
    m_onHit = onHit;
    GetNode().SetPosition(position);
    Effect::Launch(id, position).SetFacingRight(isFacingRight);
    Invoke<&DelayedHitBullet::NotifyHit>(hitDelay);
    Invoke<&DelayedHitBullet::ReturnToPool>(std::max(lifetime, hitDelay));
}
