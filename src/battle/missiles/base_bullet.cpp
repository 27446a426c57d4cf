#include "base_bullet.h"

#include "base/layer_constants.h"
#include "bullet_spawner.h"
#include "picture/gallery.h"

REGISTER_COMPONENT(BaseBullet)

void BaseBullet::PoolReset() { shooter = target = nullptr; }

void BaseBullet::PushBulletToPool() { BulletSpawner::PushBullet(this); }

void BaseBullet::OnContactBegin(Collider& other) {
    if (BaseUnit* unit = other.Get<BaseUnit>(); unit && !m_isPush) OnTouch(*unit);
}
void BaseBullet::OnContactEnd(Collider& other) {
    if (BaseUnit* unit = other.Get<BaseUnit>(); unit && !m_isPush) OnLeave(*unit);
}

int BaseBullet::LayerToMeet(const BaseUnit& unit) {
    switch (unit.GetNode().Layer()) {
        case LayerConstants::ENEMY:
            return LayerConstants::ENEMY_ONLY;
        case LayerConstants::ALLY:
            return LayerConstants::ALLY_ONLY;
        case LayerConstants::TOWER:
            return LayerConstants::TOWER_ONLY;
        default:
            return LayerConstants::DEFAULT;
    }
}

void BaseBullet::HurtAsShooter(BaseUnit& victim, Hit hit) {
    if (!shooter) return Hurt(victim, hit);
    hit.attacker = shooter;
    hit.victim = &victim;
    shooter->EventAttack(hit);
}

void BaseBullet::Hurt(BaseUnit& victim, Hit hit) {
    hit.attacker = shooter;
    victim.EventGetAttacked(hit);
}

void BaseBullet::ShowPicture(float size, Vec2 way) {
    if (Effect* old = m_picture) old->Vanish();
    m_picture = &Effect::Launch(id, GetNode().Position(), size);
    m_picture->Follow(GetNode(), 0);
    const EffectLine* line = Gallery::Get() ? Gallery::Get()->effects.Missile(id) : nullptr;
    if (line && line->aim && way.LengthSquared() > 0) m_picture->AimAt(Vec2(GetNode().Position()) + way);
}

void BaseBullet::LeavePicture() {
    if (Effect* picture = m_picture) picture->End();
    m_picture = nullptr;
}

static Effect* ShowEnd(int bullet, const Vec3& place) {
    const EffectLine* line = Gallery::Get() ? Gallery::Get()->effects.Missile(bullet) : nullptr;
    return line && line->hit >= 0 ? &Effect::Show(line->hit, place) : nullptr;
}

void BaseBullet::ShowHit(const Vec3& place, float reach) const {
    if (Effect* end = ShowEnd(id, place); end && reach > 0) end->Fill(reach);
}

void BaseBullet::ShowHit(const BaseUnit& victim) const {
    if (Effect* end = ShowEnd(id, victim.SeenPoint())) end->nearer = victim.effectPoint.y;  // not behind him
}
