#include "golem_tower.h"

#include "base/types/upgrade_type.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/rock_throw.h"
#include "battle/statuses/spur_effect.h"
#include "battle/units/hit.h"
#include "design/units/tower_data.h"
#include "design/units/tower_tables.h"

REGISTER_COMPONENT(GolemTower)

void GolemTower::InitData() {
    const auto row = Tables::golems[GetTowerId()];
    if (!row) return;
    const UpgradeLevels levels = LevelsOf(UpgradeType::Golem);
    InitTowerRow(*row, *row->purpleData, levels);
    ReduceSkillPrices(row->UpgradeData().GetCostReducedPercent(levels.upgrade));
    explodeRange = row->explodeRange;
    m_purple = row->purpleData;
    m_purpleLevel = levels.purple;
}

void GolemTower::InitTower(TowerPointController* point) {
    ShootingTower::InitTower(point);
    m_aim = nullptr;
}

void GolemTower::BeginAttack() {
    m_aim = target;
    SetFlip(target->GetFuturePosition(kFlight).x > Position().x);
    if (myAnim) myAnim->SetTrigger("attack");
}

Vec3 GolemTower::FirePoint() const {
    return Position() + Vec3(IsFacingRight() ? -firePoint.x : firePoint.x, firePoint.y);
}

// Ice has held his arm, but not the clock: the next throw would cut off what he has begun.
void GolemTower::RemoveStun() {
    ShootingTower::RemoveStun();
    if (myAnim && (myAnim->IsPlaying("attack") || myAnim->IsTag("skill"))) HoldAttack(attackSpeed);
}

void GolemTower::Attack() {
    if (!m_aim) return;
    if (auto* stone = BulletSpawner::GetBullet<RockThrow>(rock, FirePoint()))
        stone->Init(std::max(GetRangedDamageRandom(), 0.f), explodeRange, kFlight, this, m_aim);
    SpurOn();
}

void GolemTower::SpurOn() {
    constexpr int kFaster = 5;
    if (m_purpleLevel >= kFaster) SpurEffect::SpurOn(*this, *m_purple);
}

float GolemTower::DamageBeforeArmour(const Hit& hit) {
    const float part = m_purple ? m_purple->GetIgnoreArmorTargetPercent(m_purpleLevel) : 0;
    return hit.victim && hit.type == DamageType::PHYSICS ? Piercing(hit.damage, hit.victim->armor, part) : hit.damage;
}
