#include "lightning_bolt_bullet.h"

REGISTER_COMPONENT(LightningBoltBullet)

void LightningBoltBullet::Init(float amount, DamageType type, BaseUnit* by, BaseUnit* at, const Vec3& start,
                               float time) {
    if (!at) return PushBulletToPool();
    shooter = by;
    target = at;
    GetNode().SetPosition(start);
    ShowPicture();
    Picture()->ReachTo(at->SeenPoint());
    Invoke<&LightningBoltBullet::PushBulletToPool>(time);
    Hurt(*at, {amount, type, attackType});
}
