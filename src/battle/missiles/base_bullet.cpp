#include "base_bullet.h"

#include "bullet_spawner.h"
#include "picture/scene_assets.h"

REGISTER_COMPONENT(BaseBullet)

void BaseBullet::PoolReset() {
    shooter = target = nullptr;
    drawnStart = {};
}

void BaseBullet::ReturnToPool() { BulletSpawner::ReturnBullet(this); }

void BaseBullet::OnContactBegin(Collider& other) {
    if (BaseUnit* unit = other.Get<BaseUnit>(); unit && !m_isPooled) OnTouch(*unit);
}
void BaseBullet::OnContactEnd(Collider& other) {
    if (BaseUnit* unit = other.Get<BaseUnit>(); unit && !m_isPooled) OnLeave(*unit);
}

void BaseBullet::AttackAsShooter(BaseUnit& victim, Hit hit) {
    if (!shooter) return Hurt(victim, hit);
    hit.attacker = shooter;
    hit.victim = &victim;
    shooter->LaunchAttack(hit);
}

void BaseBullet::Hurt(BaseUnit& victim, Hit hit) {
    hit.attacker = shooter;
    victim.ReceiveAttack(hit);
}

void BaseBullet::ShowPicture(float size, Vec2 direction) {
    if (Effect* old = m_picture) old->EndNow();
    m_picture = &Effect::Launch(id, GetNode().Position(), size);
    m_picture->Follow(GetNode(), 0);
    if (const BaseUnit* victim = target; victim && direction == Vec2{})
        direction = victim->EffectPoint() - GetNode().Position();
    const EffectConfig* config = SceneAssets::Get() ? SceneAssets::Get()->effects.FindMissile(id) : nullptr;
    if (config && config->facesFlight && direction.LengthSquared() > 0)
        m_picture->AimAt(Vec2(GetNode().Position()) + direction);
    if (drawnStart) m_picture->StartAt(*drawnStart);
}

void BaseBullet::DetachPicture() {
    if (Effect* picture = m_picture) {
        picture->layer = Layer::UNITS;  // no longer above all units
        picture->End();
    }
    m_picture = nullptr;
}

void BaseBullet::FadeAndReturn() {
    DetachPicture();
    ReturnToPool();
}

static Effect* ShowHitEffect(int bullet, const Vec3& place) {
    const EffectConfig* config = SceneAssets::Get() ? SceneAssets::Get()->effects.FindMissile(bullet) : nullptr;
    return config && config->hitEffect >= 0 ? &Effect::Show(config->hitEffect, place) : nullptr;
}

void BaseBullet::ShowHit(const Vec3& place, float radius) const {
    hitSound.Play();
    if (Effect* effect = ShowHitEffect(id, place); effect && radius > 0) effect->FillCircle(radius);
}

void BaseBullet::ShowHit(const BaseUnit& victim) const {
    hitSound.Play();
    if (Effect* effect = ShowHitEffect(id, victim.DrawnEffectPoint()))
        effect->depthOffset = victim.effectPoint.y;  // draws it in front of the victim
}
