#include "golem_minion.h"

#include "base/chance.h"
#include "base/layer_constants.h"
#include "base/sound/sound_manager.h"
#include "battle/missiles/areas/damage_circle.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/statuses/afflict.h"
#include "battle/statuses/spur_effect.h"
#include "battle/towers/ancient_of_fire_golem_tower.h"
#include "battle/units/health_bar_module.h"
#include "battle/units/hit.h"
#include "design/units/tower_data.h"
#include "ids/bullet_id.h"

REGISTER_COMPONENT(GolemMinion)

void GolemMinion::Summon(const MinionData& data, const AncientOfFireGolemTower& tower, const Vec3& place, int index) {
    GetNode().SetPosition(place);
    target = nullptr;
    isBlocking = isClose = false;
    m_index = index;
    SetLayer(LayerConstants::DEFAULT);  // nobody fights it before it can fight
    ActiveDetectRange(false);
    SetMyState(AI_STATE::NONE);
    SetAnimation("summon");
    UpgradeLevel(data, tower);
    DelayRally(place);
}

void GolemMinion::UpgradeLevel(const MinionData& data, const AncientOfFireGolemTower& tower) {
    m_data = data;
    m_towerRow = tower.Row();
    m_levels = tower.Levels();
    RemoveAllEffect();
    SetData(&data);
    Init();
    HoldAttack(attackSpeed);
    if (healthBarModule) healthBarModule->Hide();
}

// ---- Orders

void GolemMinion::DelayRally(const Vec3& point) {
    constexpr float SUMMON_ANIMATION_TIME = 1;
    m_rallyPoint = point;
    Invoke<&GolemMinion::Rally>(SUMMON_ANIMATION_TIME);
}

void GolemMinion::Rally() {
    Soldier::SetNewRallyPoint(m_rallyPoint, false);
    SetLayer(LayerConstants::ALLY);
}

void GolemMinion::SetNewRallyPoint(const Vec3& point, bool) {
    if (IsSummoning()) return DelayRally(point);
    CancelInvoke<&GolemMinion::Rally>();
    m_rallyPoint = point;
    Rally();
}

// ---- Blows

std::string GolemMinion::ChooseBlow() const { return Chance::GetBool(0.5f) ? "attack1" : "attack"; }

void GolemMinion::Attack() {
    const bool isAimed = target;
    BaseUnit::Attack();
    constexpr int kFaster = 5;
    if (isAimed && m_towerRow && m_levels.purple >= kFaster) SpurEffect::SpurOn(*this, *m_towerRow->purpleData);
    SoundManager::PlaySound("battle/soldier_hit");
}

void GolemMinion::HandleOnDealDamage(const Hit& hit) {
    Soldier::HandleOnDealDamage(hit);
    constexpr int kStuns = 3;
    if (!hit.victim || !m_towerRow || m_levels.upgrade < kStuns) return;
    const UpgradeGolemTowerData& upgrade = m_towerRow->UpgradeData();
    if (Chance::GetBool(upgrade.stunChance / 100)) Afflict::Stun(*hit.victim, upgrade.stunDuration);
}

float GolemMinion::DamageBeforeArmour(const Hit& hit) {
    if (!hit.victim || !m_towerRow || hit.type != DamageType::PHYSICS) return hit.damage;
    return Piercing(hit.damage, hit.victim->armor,
                    m_towerRow->purpleData->GetIgnoreArmorTargetPercent(m_levels.purple));
}

// ---- Its end

void GolemMinion::PlayDeathSound() const { SoundManager::PlaySound("battle/rock_impact"); }

void GolemMinion::Explode() {
    auto* circle = BulletSpawner::GetBullet<DamageCircle>(BulletId::MINION_EXPLOSION_BULLET, Position());
    if (!circle) return;
    circle->Init(m_data.explosionRegion, {.damage = m_data.explosionDamage,
                                          .type = m_data.explosionDamageType,
                                          .place = Position(),
                                          .shooter = this,
                                          .onHit = Bind<&GolemMinion::OnExplosion>(this)});
    circle->InitEffect();
}

void GolemMinion::OnExplosion(BaseUnit* enemy) {
    Afflict::Burn(*enemy, enemy->maxHealth * m_data.igniteDamage, m_data.igniteTime);
}
