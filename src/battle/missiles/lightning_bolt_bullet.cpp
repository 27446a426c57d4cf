#include "lightning_bolt_bullet.h"

REGISTER_COMPONENT(LightningBoltBullet)

void LightningBoltBullet::Init(float amount, DamageType type, BaseUnit* by, BaseUnit* at, const Vec3& start,
                               float time) {
    if (!at) return ReturnToPool();
    shooter = by;
    target = at;
    GetNode().SetPosition(start);
    ShowPicture();
    Picture()->StretchTo(at->DrawnEffectPoint());
    Invoke<&LightningBoltBullet::ReturnToPool>(time);
    Hurt(*at, {amount, type, attackType});
}
