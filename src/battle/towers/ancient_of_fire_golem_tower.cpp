#include "ancient_of_fire_golem_tower.h"

#include "ancient_of_fire_skill0.h"
#include "ancient_of_fire_skill1.h"
#include "base/types/upgrade_type.h"
#include "battle/tower_slot.h"
#include "design/units/tower_data.h"
#include "design/units/tower_tables.h"

REGISTER_COMPONENT(AncientOfFireGolemTower)

void AncientOfFireGolemTower::OnCreate() {
    GolemTower::OnCreate();
    m_skill0 = Get<AncientOfFireSkill0>();
    m_skill1 = Get<AncientOfFireSkill1>();
}

void AncientOfFireGolemTower::InitData() {
    GolemTower::InitData();
    m_row = Tables::golems[TableRow()];
    m_levels = LevelsOf(UpgradeType::Golem);
}

void AncientOfFireGolemTower::InitTower(TowerSlot* slot) {
    GolemTower::InitTower(slot);
    m_skill0->Init(*this, slot ? slot->defaultRallyPoint : Position());
    m_skill1->Init(*this);
}

void AncientOfFireGolemTower::UpdateManually() {
    if (!IsFreeToAttack()) return;
    // Let the current clip finish: its events deal the damage.
    if (myAnim && myAnim->IsPlaying("attack")) return;
    if (!isSilenced && !IsCasting() && m_skill0->CanPlay()) return m_skill0->PlaySkill();
    if (!isReadyToAttack || !target || target->isDead) return;
    if (m_skill1->CanPlay()) return m_skill1->PlaySkill();
    StartAttackInterval();
    BeginAttack();
}

void AncientOfFireGolemTower::Cast(const BaseSkill& skill, float attackDelay) {
    DelayAttack(attackDelay);
    SetAnimation(skill.castClip);
}

void AncientOfFireGolemTower::UpgradeSkill(int skill) {
    const int oldLevel = skill == 0 ? mySkills[0].level : 0;
    GolemTower::UpgradeSkill(skill);
    if (skill == 0 && mySkills[0].level > oldLevel) m_skill0->OnUpgrade();
}

void AncientOfFireGolemTower::ReturnToPool() {
    m_skill0->Reset();
    m_skill1->Reset();
    GolemTower::ReturnToPool();
}

void AncientOfFireGolemTower::HandleOnRallyPointChosen(const Vec3& point, bool isAllowed) {
    if (isAllowed) m_skill0->RallyTo(point);
}
