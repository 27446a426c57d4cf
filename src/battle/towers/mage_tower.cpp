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
    if (myMage) myMage->onDealDamage.Add<&MageTower::HandleOnDealDamageUpgradePurple>(this);
}

void MageTower::InitData() {
    const auto row = Tables::mages[GetTowerId()];
    if (!row) return;
    const UpgradeLevels levels = LevelsOf(UpgradeType::Mage);
    InitTowerRow(*row, *row->purpleData, levels);
    rallyRange = maxRallyRange = row->rallyRange;
    rallyRange2 = maxRallyRange2 = row->rallyRange2;
    constexpr int kMarks = 5;
    m_marks = levels.purple >= kMarks ? row->purpleData : nullptr;
}

void MageTower::InitTower(TowerPointController* point) {
    ShootingTower::InitTower(point);
    if (!myMage) return;
    myMage->minRangedDamage = minRangedDamage.Base();
    myMage->maxRangedDamage = maxRangedDamage.Base();
    myMage->maxAttackRange = maxAttackRange;
    myMage->maxAttackSpeed = maxAttackSpeed;
    myMage->maxCritChance = maxCritChance;
    myMage->maxCritDamage = maxCritDamage;
    myMage->Init();
    myMage->SetFlip(false);
}

// He stands as still as his tower, in the middle of whatever he does.
void MageTower::Stun(float time) {
    ShootingTower::Stun(time);
    if (myMage && myMage->myAnim) myMage->myAnim->speed = 0;
}

// Only his arm was held, not the clock: the next ball would cut off what he has begun.
void MageTower::RemoveStun() {
    ShootingTower::RemoveStun();
    if (!myMage || !myMage->myAnim) return;
    myMage->myAnim->speed = 1;
    if (myMage->myAnim->IsTag("attack") || myMage->myAnim->IsTag("skill")) HoldAttack(attackSpeed);
}

void MageTower::BeginAttack() {
    if (myMage) myMage->BeginAttack(*target);
}

void MageTower::HandleOnDealDamageUpgradePurple(const Hit& hit) {
    if (!m_marks || hit.damage <= 0 || hit.kind != AttackType::RANGED || !hit.victim) return;
    constexpr int kId = EffectId::MAGE_STACK_MARK_EFFECT;
    if (Status* there = hit.victim->FindEffect(kId)) {
        auto* mark = there->As<StackMarkEffect>();
        if (!mark) return;
        mark->SetIncreaseStack();
        if (hit.victim->FindEffect(kId) == mark) mark->SetIncreaseTimeExpire(m_marks->slowTime);
        return;
    }
    auto* mark = EffectSpawner::GetEffect<StackMarkEffect>(kId);
    mark->SetData(m_marks->slowTime, hit.victim);
    mark->SetStackMarkData(0, int(m_marks->attackStack));
    mark->onIncreaseStack.Set<&MageTower::HandleOnIncreaseStackUpgradePurple>(this);
    mark->Init();
    mark->SetAlpha(0);
}

void MageTower::HandleOnIncreaseStackUpgradePurple(StackMarkEffect* mark) {
    constexpr float kShownByEachHit = 0.25f;
    mark->SetAlpha(std::min(float(mark->StackCurrent()) * kShownByEachHit, 1.f));
    if (!mark->IsMaxStack() || !m_marks) return;
    if (BaseUnit* victim = mark->target) {
        if (auto* burst = BulletSpawner::GetBullet<DamageCircle>(BulletId::DAMAGE_CIRCLE))
            burst->Init(m_marks->damageRegion, {.damage = m_marks->attackDamageAoe,
                                                .type = DamageType::MAGIC,
                                                .place = victim->Position(),
                                                .shooter = this,
                                                .target = victim,
                                                .onHit = Bind<&MageTower::SlowVictim>(this)});
        Effect::Show(EffectId::MAGE_STACK_MARK_EXPLODE_EFFECT, victim->EffectPoint());
        Effect::Show(EffectId::AROUND_VIOLET, victim->Position()).Fill(m_marks->damageRegion);
    }
    mark->Expire();
}

void MageTower::SlowVictim(BaseUnit* unit) {
    constexpr float kPercent = 100;
    if (unit && m_marks) Afflict::Slow(*unit, m_marks->slowPercent * kPercent, m_marks->slowTime);
}
