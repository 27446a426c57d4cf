#include "mage_tower.h"

#include "base/types/upgrade_type.h"
#include "battle/effects/effect_spawner.h"
#include "battle/missiles/areas/damage_circle.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/statuses/afflict.h"
#include "battle/statuses/stack_mark_effect.h"
#include "design/units/tower_data.h"
#include "design/units/tower_tables.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "mage.h"

REGISTER_COMPONENT(MageTower)

void MageTower::OnCreate() {
    ShootingTower::OnCreate();
    myMage = GetNode().GetInChildren<Mage>();
    if (myMage) myMage->onDealDamage.Add<&MageTower::MarkVictim>(this);
}

void MageTower::InitData() {
    const auto row = Tables::mages[TableRow()];
    if (!row) return;
    const UpgradeLevels levels = LevelsOf(UpgradeType::Mage);
    InitTowerRow(*row, *row->purpleData, levels);
    rallyRange = maxRallyRange = row->rallyRange;
    rallyRange2 = maxRallyRange2 = row->rallyRange2;
    constexpr int kMarkLevel = 5;
    m_purpleUpgrade = levels.purple >= kMarkLevel ? row->purpleData : nullptr;
}

void MageTower::InitTower(TowerSlot* slot) {
    ShootingTower::InitTower(slot);
    if (!myMage) return;
    myMage->minRangedDamage = minRangedDamage.Base();
    myMage->maxRangedDamage = maxRangedDamage.Base();
    myMage->maxAttackRange = maxAttackRange;
    myMage->maxAttackInterval = maxAttackInterval;
    myMage->maxCritChance = maxCritChance;
    myMage->maxCritDamage = maxCritDamage;
    myMage->Init();
    myMage->SetFacingRight(false);
}

// A stun of the tower also pauses the mage's clip.
void MageTower::Stun(float time) {
    ShootingTower::Stun(time);
    if (myMage && myMage->myAnim) myMage->myAnim->speed = 0;
}

// The stun paused the clip but not the attack cooldown. Restart the cooldown, or the next attack would cut off the
// clip.
void MageTower::RemoveStun() {
    ShootingTower::RemoveStun();
    if (!myMage || !myMage->myAnim) return;
    myMage->myAnim->speed = 1;
    if (myMage->myAnim->IsTag("attack") || myMage->myAnim->IsTag("skill")) DelayAttack(attackInterval);
}

void MageTower::BeginAttack() {
    if (myMage) myMage->BeginAttack(*target);
}

void MageTower::MarkVictim(const Hit& hit) {
    if (!m_purpleUpgrade || hit.damage <= 0 || hit.attackType != AttackType::RANGED || !hit.victim) return;
    constexpr int kMarkEffect = EffectId::MAGE_STACK_MARK_EFFECT;
    if (StatusEffect* existing = hit.victim->FindEffect(kMarkEffect)) {
        auto* mark = existing->As<StackMarkEffect>();
        if (!mark) return;
        mark->AddStack();
        if (hit.victim->FindEffect(kMarkEffect) == mark) mark->SetRemainingTime(m_purpleUpgrade->slowTime);
        return;
    }
    auto* mark = EffectSpawner::GetEffect<StackMarkEffect>(kMarkEffect);
    mark->SetData(hit.victim, m_purpleUpgrade->slowTime);
    mark->SetStackMarkData(0, int(m_purpleUpgrade->attackStack));
    mark->onIncreaseStack.Set<&MageTower::HandleOnMarkStacked>(this);
    mark->Init();
    mark->SetAlpha(0);
}

void MageTower::HandleOnMarkStacked(StackMarkEffect* mark) {
    constexpr float kAlphaPerStack = 0.25f;
    mark->SetAlpha(std::min(float(mark->Stack()) * kAlphaPerStack, 1.f));
    if (!mark->IsMaxStack() || !m_purpleUpgrade) return;
    if (BaseUnit* victim = mark->target) {
        if (auto* burst = BulletSpawner::GetBullet<DamageCircle>(BulletId::DAMAGE_CIRCLE))
            burst->Init(m_purpleUpgrade->damageRadius, {.damage = m_purpleUpgrade->attackDamageAoe,
                                                        .type = DamageType::MAGIC,
                                                        .position = victim->Position(),
                                                        .shooter = this,
                                                        .onHit = Bind<&MageTower::SlowVictim>(this)});
        Effect::Show(EffectId::MAGE_STACK_MARK_EXPLODE_EFFECT, victim->EffectPoint());
        Effect::Show(EffectId::AROUND_VIOLET, victim->Position()).FillCircle(m_purpleUpgrade->damageRadius);
    }
    mark->Expire();
}

void MageTower::SlowVictim(BaseUnit* unit) {
    constexpr float kPercent = 100;
    if (unit && m_purpleUpgrade)
        Afflict::Slow(*unit, m_purpleUpgrade->slowFraction * kPercent, m_purpleUpgrade->slowTime);
}
