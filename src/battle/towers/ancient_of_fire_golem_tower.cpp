#include "ancient_of_fire_golem_tower.h"

#include "ancient_of_fire_skill0.h"
#include "ancient_of_fire_skill1.h"
#include "base/types/upgrade_type.h"
#include "battle/tower_point_controller.h"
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
    m_row = Tables::golems[GetTowerId()];
    m_levels = LevelsOf(UpgradeType::Golem);
}

void AncientOfFireGolemTower::InitTower(TowerPointController* point) {
    GolemTower::InitTower(point);
    m_skill0->Init(*this, point ? point->defaultPos : Position());
    m_skill1->Init(*this);
}

void AncientOfFireGolemTower::UpdateManually() {
    if (!CheckCanAttack()) return;
    // A throw or a spell under way is not cut off: its clip has yet to call what it does.
    if (myAnim && myAnim->IsPlaying("attack")) return;
    if (!isSilent && !IsCasting() && m_skill0->CheckSkillCondition()) return m_skill0->PlaySkill();
    if (!readyToAttack || !target || target->isDead) return;
    if (m_skill1->CheckSkillCondition()) return m_skill1->PlaySkill();
    StartAttackInterval();
    BeginAttack();
}

void AncientOfFireGolemTower::Cast(const BaseSkill& skill, float pause) {
    HoldAttack(pause);
    SetAnimation(skill.trigger);
}

void AncientOfFireGolemTower::OnUpgradeSkill(int skill) {
    const int before = skill == 0 ? mySkills[0].level : 0;
    GolemTower::OnUpgradeSkill(skill);
    if (skill == 0 && mySkills[0].level > before) m_skill0->OnUpgrade();
}

void AncientOfFireGolemTower::OnInactive() {
    m_skill0->OnSell();
    m_skill1->OnSell();
    GolemTower::OnInactive();
}

void AncientOfFireGolemTower::HandleOnRallyDone(const Vec3& point, bool isSuccess) {
    if (isSuccess) m_skill0->RallyTo(point);
}
