#include "percy.h"

#include "base/chance.h"
#include "hero_spawner.h"

REGISTER_COMPONENT(Percy)

void Percy::InitHero(bool isFirst) {
    BaseHero::InitHero(isFirst);
    movementModule->limitMoveFast = moveSpeedFast;
}

void Percy::TakeDamage(const Hit& hit) { BaseHero::TakeDamage(hit.With(hit.damage - reduceDamage * hit.damage)); }

Percy* Percy::CallImage(const Vec3& place, float strength, float seconds, float distanceToOwner) {
    BaseHero* hero = HeroSpawner::GetHero(kImage);
    Percy* image = hero ? hero->As<Percy>() : nullptr;
    if (!image) return nullptr;
    image->GetNode().SetPosition(place);
    image->GetNode().SetActive(true);
    image->BeImageOf(*this, strength);
    image->Invoke<&Percy::EndImage>(seconds);
    image->Start(image->Following(distanceToOwner));
    return image;
}

void Percy::BeImageOf(Percy& hero, float strength) {
    m_owner = &hero;
    myAnim->SetFigure(hero.myAnim->figure);
    dataModule.BeImageOf(hero.dataModule, *this);
    id = kImage;
    for (float* stat : {&maxHealth, &maxArmor, &maxResistance}) *stat *= strength;
    for (Stat* damage : {&minDamage, &maxDamage}) *damage = damage->Base() * strength;
    InitHero(false);
    SetActiveAura(false);
    movementModule->canControl = skillModule.canSkill = false;
    movementModule->SetDirection(hero.movementModule->Direction());
}

Routine Percy::Following(float distance) {
    constexpr float kNear = 0.5f, kBetweenLooks = 1;
    const Vec3 post = m_owner->movementModule->rallyPoint;
    while (true) {
        co_await Seconds(kBetweenLooks);
        const Percy* hero = m_owner;
        if (isDead || !hero) co_return;
        const bool hasLeft = Vec2(hero->movementModule->rallyPoint - post).Length() > 1e-5f;
        if (!hasLeft || Vec2(hero->Position() - Position()).Length() <= distance) continue;
        const float turn = float(Chance::Range(-60, 60)) * std::numbers::pi_v<float> / 180;
        const Vec3 way = hero->movementModule->Direction();
        const Vec3 ahead{way.x * std::cos(turn) - way.y * std::sin(turn),
                         way.x * std::sin(turn) + way.y * std::cos(turn), 0};
        const Vec3 place = hero->Position() + ahead * kNear;
        if (target) OnCancelCombat();
        canAttack = false;
        movementModule->SetRallyPoint(place);
        Move(place, HeroMoveType::STRAIGHT);
    }
}

void Percy::SelectUnit() {
    if (IsRealHero()) BaseHero::SelectUnit();
    else BaseUnit::SelectUnit();  // it takes no orders
}

void Percy::EndImage() {
    if (isDead) return;
    SetImmortal(false);
    EventGetAttacked({kKnockOut, DamageType::KO, AttackType::DAMAGE_OVER_TIME});
}

void Percy::Dead() {
    constexpr float kLiesThere = 3;
    if (!IsRealHero()) {
        timeRevive = 100;  // never
        CancelInvoke<&Percy::EndImage>();
        Invoke<&Percy::PushHero>(kLiesThere);
    }
    BaseHero::Dead();
}

void Percy::PushHero() { HeroSpawner::PushHero(this); }
