#include "percy.h"

#include "base/random.h"
#include "battle/ground_position.h"
#include "hero_spawner.h"

REGISTER_COMPONENT(Percy)

void Percy::InitHero(bool isFirst) {
    BaseHero::InitHero(isFirst);
    movementModule->fastMoveDistance = fastMoveSpeed;  // flies if the flight takes more than a second
}

void Percy::TakeDamage(const Hit& hit) {
    BaseHero::TakeDamage(hit.WithDamage(hit.damage - damageReduction * hit.damage));
}

Percy* Percy::SummonMirrorImage(const Vec3& place, float strength, float seconds, float distanceToOwner) {
    BaseHero* hero = HeroSpawner::GetHero(kMirrorImageId);
    Percy* image = hero ? hero->As<Percy>() : nullptr;
    if (!image) return nullptr;
    image->GetNode().SetPosition(place);
    image->GetNode().SetActive(true);
    image->InitMirrorImage(*this, strength);
    image->Invoke<&Percy::EndLife>(seconds);
    image->Start(image->Following(distanceToOwner));
    return image;
}

void Percy::InitMirrorImage(Percy& hero, float strength) {
    m_owner = &hero;
    myAnim->SetFigure(hero.myAnim->figure);
    dataModule.CopyFrom(hero.dataModule, *this);
    id = kMirrorImageId;
    for (float* stat : {&maxHealth, &maxArmor, &maxResistance}) *stat *= strength;
    for (Stat* damage : {&minDamage, &maxDamage}) *damage = damage->Base() * strength;
    InitHero(false);
    SetAuraVisible(false);
    movementModule->acceptsOrders = skillModule.canCast = false;
    movementModule->SetDirection(hero.movementModule->Direction());
}

Routine Percy::Following(float distance) {
    constexpr float kFollowDistance = 0.5f, kCheckInterval = 1;
    const Vec3 oldRallyPoint = m_owner->movementModule->rallyPoint;
    while (true) {
        co_await Seconds(kCheckInterval);
        const Percy* hero = m_owner;
        if (isDead || !hero) co_return;
        const bool hasLeft = Vec2(hero->movementModule->rallyPoint - oldRallyPoint).Length() > 1e-5f;
        if (!hasLeft || Vec2(hero->Position() - Position()).Length() <= distance) continue;
        if (!movementModule->CanMove()) continue;  // stunned images cannot fly, and would walk through water
        const float angle = float(Random::Range(-60, 60)) * std::numbers::pi_v<float> / 180;
        const Vec3 direction = hero->movementModule->Direction();
        const Vec3 ahead{direction.x * std::cos(angle) - direction.y * std::sin(angle),
                         direction.x * std::sin(angle) + direction.y * std::cos(angle), 0};
        const Vec3 place = GroundBeside(hero->Position(), ahead * kFollowDistance);
        if (target) CancelCombat();
        canAttack = false;
        movementModule->SetRallyPoint(place);
        Move(place, PathType::STRAIGHT);
    }
}

void Percy::SelectUnit() {
    if (IsRealHero()) BaseHero::SelectUnit();
    else BaseUnit::SelectUnit();  // mirror images take no orders
}

void Percy::Die() {
    constexpr float kCorpseTime = 3;
    if (!IsRealHero()) {
        reviveTime = 100;  // never revives: the image returns to the pool earlier
        CancelInvoke<&Percy::EndLife>();
        Invoke<&Percy::ReturnToPool>(kCorpseTime);
    }
    BaseHero::Die();
}

void Percy::ReturnToPool() { HeroSpawner::ReturnHero(this); }
