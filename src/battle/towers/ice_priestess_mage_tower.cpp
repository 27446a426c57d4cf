#include "ice_priestess_mage_tower.h"

#include "ice_priestess_skill0.h"
#include "ice_priestess_skill1.h"
#include "mage.h"

REGISTER_COMPONENT(IcePriestessMageTower)

void IcePriestessMageTower::OnCreate() {
    MageTower::OnCreate();
    m_skill0 = Get<IcePriestessSkill0>();
    m_skill1 = Get<IcePriestessSkill1>();
}

void IcePriestessMageTower::OnInitTower() {
    MageTower::OnInitTower();
    m_skill0->Init(*this);
    m_skill1->Init(*this);
}

void IcePriestessMageTower::OnUnitEnteredRange(BaseUnit* enemy) {
    MageTower::OnUnitEnteredRange(enemy);
    m_skill1->AddCharge(enemy);
}

void IcePriestessMageTower::UpdateAttackRange() {
    MageTower::UpdateAttackRange();
    if (m_skill0) m_skill0->SetRange(attackRange);
}

void IcePriestessMageTower::UpgradeSkill(int skill) {
    if (skill < 0 || skill >= int(mySkills.size())) return;
    const int oldLevel = mySkills[size_t(skill)].level;
    MageTower::UpgradeSkill(skill);
    if (mySkills[size_t(skill)].level == oldLevel) return;
    if (skill == 0) m_skill0->OnUpgrade();
    else m_skill1->OnUpgrade();
}

void IcePriestessMageTower::ReturnToPool() {
    m_skill0->Reset();
    MageTower::ReturnToPool();
}
