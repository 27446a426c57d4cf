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

void IcePriestessMageTower::SubInitTower() {
    MageTower::SubInitTower();
    m_skill0->Init(*this);
    m_skill1->Init(*this);
}

void IcePriestessMageTower::OnDetectEnemyInRange(BaseUnit* enemy) {
    MageTower::OnDetectEnemyInRange(enemy);
    m_skill1->InRange(enemy);
}

void IcePriestessMageTower::UpdateRanged() {
    MageTower::UpdateRanged();
    if (m_skill0) m_skill0->UpdateRanged(attackRange);
}

void IcePriestessMageTower::OnUpgradeSkill(int skill) {
    if (skill < 0 || skill >= int(mySkills.size())) return;
    const int before = mySkills[size_t(skill)].level;
    MageTower::OnUpgradeSkill(skill);
    if (mySkills[size_t(skill)].level == before) return;
    if (skill == 0) m_skill0->OnUpgrade();
    else m_skill1->OnUpgrade();
}

void IcePriestessMageTower::OnInactive() {
    m_skill0->OnSell();
    MageTower::OnInactive();
}
