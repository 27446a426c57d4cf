#include "catapult.h"

#include "battle/battle.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/rock_throw.h"
#include "battle/units/clip_check.h"
#include "design/design_table.h"

REGISTER_COMPONENT(Catapult)

namespace {
struct CatapultData : IParseData {
    float cooldown = 0, minDamage = 0, maxDamage = 0, radius = 0;

    void ParseData(const Row& row) override {
        row.Read("cooldown", cooldown);
        row.Read("min_damage", minDamage);
        row.Read("max_damage", maxDamage);
        row.Read("radius", radius);
    }
};
const DesignTable catapultsByDifficulty("Catapult/text", EachLine<CatapultData>(), 3);
}  // namespace

void Catapult::InitData() {
    const auto numbers = catapultsByDifficulty[int(Battle::Current().setup.difficulty)];
    maxAttackInterval = numbers->cooldown;
    minRangedDamage = numbers->minDamage;
    maxRangedDamage = numbers->maxDamage;
    m_radius = numbers->radius;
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
