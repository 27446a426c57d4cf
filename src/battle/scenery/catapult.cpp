#include "catapult.h"

#include "battle/battle.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/rock_throw.h"
#include "battle/units/clip_check.h"
#include "design/table.h"

REGISTER_COMPONENT(Catapult)

void Catapult::InitData() {
    const Table table = Table::Open("Catapult/text");
    const Row row = table[size_t(Battle::Current().setup.difficulty)];
    maxAttackInterval = row.ReadRequired<float>("cooldown");
    minRangedDamage = row.ReadRequired<float>("min_damage");
    maxRangedDamage = row.ReadRequired<float>("max_damage");
    m_radius = row.ReadRequired<float>("radius");
}

void Catapult::BeginAttack() {
    m_shotTarget = target;
    SetFacingRight(target->Position().x > Position().x);
    SetAnimation("attack");
}

void Catapult::Attack() {
    constexpr float kFlightTime = 1;
    const Vec3 from = Position() + Vec3(IsFacingRight() ? -firePoint.x : firePoint.x, firePoint.y);
    if (auto* rock = m_shotTarget ? BulletSpawner::GetBullet<RockThrow>(bulletId, from) : nullptr)
        rock->Init(RollRangedDamage(), m_radius, kFlightTime, this, m_shotTarget);
}

static const ContentCheck catapults("catapults", [](ContentCheck::Faults& faults) {
    if (auto* catapult = World::Get().templates.Get<Catapult>("Environments/catapult"))
        CheckClip(faults, *catapult, "attack", "Attack");
});
