#include "lightning_bolt_bullet.h"

REGISTER_COMPONENT(LightningBoltBullet)

void LightningBoltBullet::Init(float amount, DamageType type, BaseUnit* attacker, BaseUnit* victim, const Vec3& start,
                               float lifetime) {
    if (!victim) return ReturnToPool();
    shooter = attacker;
    target = victim;
    GetNode().SetPosition(start);
    ShowPicture();
    Picture()->StretchTo(victim->DrawnEffectPoint());
    Invoke<&LightningBoltBullet::ReturnToPool>(lifetime);
    Hurt(*victim, {amount, type, attackType});
}
