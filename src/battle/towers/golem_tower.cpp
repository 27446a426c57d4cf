#include "golem_tower.h"

#include "base/types/upgrade_type.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/rock_throw.h"
#include "battle/statuses/golem_haste_effect.h"
#include "battle/units/hit.h"
#include "design/units/tower_data.h"
#include "design/units/tower_tables.h"

REGISTER_COMPONENT(GolemTower)

void GolemTower::InitData() {
    const auto row = Tables::golems[TableRow()];
    if (!row) return;
    const UpgradeLevels levels = LevelsOf(UpgradeType::Golem);
    InitTowerRow(*row, *row->purpleData, levels);
    ReduceSkillPrices(row->UpgradeData().GetCostReductionFraction(levels.silver));
    explosionRadius = row->explodeRange;
    m_purpleUpgrade = row->purpleData;
    m_purpleLevel = levels.purple;
}

void GolemTower::InitTower(TowerSlot* slot) {
    ShootingTower::InitTower(slot);
    m_attackTarget = nullptr;
    // With an enemy in range the golem throws at once. That would cut off its jump in mid-air.
    const uint32_t enemies = Physics::DetectedLayers(LayerConstants::ENEMY_ONLY);
    if (World::Get().physics.CollidersInCircle(Position(), attackRange, enemies).empty()) SetAnimation("born");
}

void GolemTower::BeginAttack() {
    m_attackTarget = target;
    SetFacingRight(target->GetFuturePosition(kFlightTime).x > Position().x);
    if (myAnim) myAnim->SetTrigger("attack");
}

// Some golems are proud of a good throw.
void GolemTower::HandleOnKill(const Hit&) {
    if (myAnim && myAnim->HasClip("cheer") && !myAnim->IsPlaying("attack")) myAnim->SetTrigger("cheer");
}

Vec3 GolemTower::FirePoint() const {
    return Position() + Vec3(IsFacingRight() ? -firePoint.x : firePoint.x, firePoint.y);
}

// A stun pauses the clip but not the attack cooldown. Restart the cooldown, or the next attack would cut off the clip.
void GolemTower::RemoveStun() {
    ShootingTower::RemoveStun();
    if (myAnim && (myAnim->IsPlaying("attack") || myAnim->IsTag("skill"))) DelayAttack(attackInterval);
}

void GolemTower::Attack() {
    if (!m_attackTarget) return;
    if (auto* stone = BulletSpawner::GetBullet<RockThrow>(rock, FirePoint()))
        stone->Init(RollRangedDamage(), explosionRadius, kFlightTime, this, m_attackTarget);
    BoostAttackSpeed();
}

void GolemTower::BoostAttackSpeed() {
    constexpr int kHasteLevel = 5;
    if (m_purpleLevel >= kHasteLevel) GolemHasteEffect::AddStack(*this, *m_purpleUpgrade);
}

float GolemTower::DamageBeforeArmor(const Hit& hit) {
    const float part = m_purpleUpgrade ? m_purpleUpgrade->GetIgnoredArmorFraction(m_purpleLevel) : 0;
    return hit.victim && hit.damageType == DamageType::PHYSICS ? PiercingDamage(hit.damage, hit.victim->armor, part)
                                                               : hit.damage;
}
