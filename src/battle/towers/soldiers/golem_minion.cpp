#include "golem_minion.h"

#include "base/layer_constants.h"
#include "base/random.h"
#include "battle/missiles/areas/damage_circle.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/statuses/afflict.h"
#include "battle/statuses/golem_haste_effect.h"
#include "battle/towers/ancient_of_fire_golem_tower.h"
#include "battle/units/health_bar_module.h"
#include "battle/units/hit.h"
#include "design/units/tower_data.h"
#include "ids/bullet_id.h"

REGISTER_COMPONENT(GolemMinion)

void GolemMinion::Summon(const MinionData& data, const AncientOfFireGolemTower& tower, const Vec3& place, int index) {
    GetNode().SetPosition(place);
    target = nullptr;
    isBlocking = isInPosition = false;
    m_index = index;
    SetLayer(LayerConstants::DEFAULT);  // enemies cannot detect the minion before it can fight
    SetDetecting(false);
    SetMyState(AI_STATE::IDLE);
    SetAnimation("summon");
    UpgradeLevel(data, tower);
    DelayRally(place);
}

void GolemMinion::UpgradeLevel(const MinionData& data, const AncientOfFireGolemTower& tower) {
    m_data = data;
    m_towerRow = tower.Row();
    m_levels = tower.Levels();
    RemoveAllEffects();
    SetData(&data);
    Init();
    DelayAttack(attackInterval);
    if (healthBarModule) healthBarModule->Hide();
}

// ---- Orders

void GolemMinion::DelayRally(const Vec3& point) {
    constexpr float kSummonTime = 1;
    m_rallyPoint = point;
    Invoke<&GolemMinion::Rally>(kSummonTime);
}

void GolemMinion::Rally() {
    Soldier::SetNewRallyPoint(m_rallyPoint);
    if (canAttack) SetLayer(LayerConstants::ALLY);  // a cursed golem stays hidden
}

void GolemMinion::SetNewRallyPoint(const Vec3& point) {
    if (IsSummoning()) return DelayRally(point);
    CancelInvoke<&GolemMinion::Rally>();
    m_rallyPoint = point;
    Rally();
}

// ---- Attacks

void GolemMinion::Attack() {
    const bool isAimed = target;
    BaseUnit::Attack();
    constexpr int kHasteLevel = 5;
    if (isAimed && m_towerRow && m_levels.purple >= kHasteLevel)
        GolemHasteEffect::AddStack(*this, *m_towerRow->purpleData);
    attackSound.Play();
}

void GolemMinion::HandleOnDealDamage(const Hit& hit) {
    Soldier::HandleOnDealDamage(hit);
    constexpr int kStunLevel = 3;
    if (!hit.victim || !m_towerRow || m_levels.silver < kStunLevel) return;
    const UpgradeGolemTowerData& upgrade = m_towerRow->UpgradeData();
    if (Random::Roll(upgrade.stunChance / 100)) Afflict::Stun(*hit.victim, upgrade.stunDuration);
}

float GolemMinion::DamageBeforeArmor(const Hit& hit) {
    if (!hit.victim || !m_towerRow || hit.damageType != DamageType::PHYSICS) return hit.damage;
    return PiercingDamage(hit.damage, hit.victim->armor,
                          m_towerRow->purpleData->GetIgnoredArmorFraction(m_levels.purple));
}

// ---- Death

void GolemMinion::Explode() {
    auto* circle = BulletSpawner::GetBullet<DamageCircle>(BulletId::MINION_EXPLOSION_BULLET, Position());
    if (!circle) return;
    circle->Init(m_data.explosionRadius, {.damage = m_data.explosionDamage,
                                          .type = m_data.explosionDamageType,
                                          .position = Position(),
                                          .shooter = this,
                                          .onHit = Bind<&GolemMinion::OnExplosion>(this)});
    circle->ShowEffect();
}

void GolemMinion::OnExplosion(BaseUnit* enemy) {
    Afflict::Burn(*enemy, enemy->maxHealth * m_data.igniteDamage, m_data.igniteTime);
}
