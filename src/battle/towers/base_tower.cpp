#include "base_tower.h"

#include "base/layer_constants.h"
#include "battle/battle.h"
#include "battle/tower_slot.h"
#include "design/units/tower_data.h"
#include "player/profile.h"
#include "player/progress.h"
#include "tower_spawner.h"

REGISTER_COMPONENT(BaseTower)

BaseTower::BaseTower() = default;
BaseTower::BaseTower(const BaseTower&) = default;
BaseTower::~BaseTower() = default;

UpgradeLevels BaseTower::LevelsOf(UpgradeType type) { return Profile<Progress>().LevelsOf(type); }

TowerStats BaseTower::InitTowerRow(const BaseTowerData& row, const UpgradeTowerPurpleData& purple,
                                   UpgradeLevels levels) {
    const TowerStats stats = row.StatsAt(levels);
    id = row.id;
    SetStats(stats);
    cost = stats.cost;
    m_sellCost = stats.sellCost;
    m_skillRefundFraction = row.skillRefundPart;
    constexpr int kRefundLevel = 3;
    m_lossRefundFraction = levels.purple >= kRefundLevel ? purple.refundGoldFraction : 0;
    return stats;
}

void BaseTower::ReduceSkillPrices(float part) {
    for (const UnitSkill& unitSkill : mySkills)
        if (unitSkill.skill) unitSkill.skill->ReducePrice(part);
}

std::string BaseTower::MyName() const {
    return Ui::Get().texts.Get("tower/tower_name_" + std::to_string(id) + "_" + std::to_string(TableRow()));
}

void BaseTower::InitTower(TowerSlot* slot) {
    Init();
    target = nullptr;
    SetFacingRight(false);  // resets the direction from its previous use
    SetLayer(LayerConstants::TOWER);
    rallyRange = maxRallyRange;
    rallyRange2 = maxRallyRange2;
    mySlot = slot;
    if (level < 1) m_goldSpentOnTower = cost;
    m_goldSpentOnSkills = 0;
    for (UnitSkill& unitSkill : mySkills) {
        unitSkill.level = -1;
        unitSkill.isReady = true;
    }
    Effect::Show(buildEffect, Position());
    OnInitTower();
}

void BaseTower::UpgradeTo(int index) {
    const BaseTower* nextTemplate =
        size_t(index) < nextLevelTowers.size() ? nextLevelTowers[size_t(index)].Get() : nullptr;
    BaseTower* next = TowerSpawner::GetTower(id, level + 1, nextTemplate ? nextTemplate->branch : index);
    if (!next) return;
    next->GetNode().SetPosition(Position());
    next->m_goldSpentOnTower = m_goldSpentOnTower + m_goldSpentOnSkills + next->cost;
    if (mySlot) mySlot->myTower = next;
    next->TakeOver(*this);
    next->InitTower(mySlot);
    next->SetFacingRight(IsFacingRight());  // a golem turns to its victims
    HandOver(*next);
    ReturnToPool();
}

void BaseTower::UpgradeSkill(int skill) {
    if (skill < 0 || skill >= int(mySkills.size())) return;
    UnitSkill& unitSkill = mySkills[size_t(skill)];
    if (unitSkill.level >= kSkillLevels - 1) return;
    if (!unitSkill.IsUnlocked()) (skill == 0 ? skill0Voices : skill1Voices).PlayVoice();
    ++unitSkill.level;
    if (unitSkill.skill) m_goldSpentOnSkills += unitSkill.skill->GetPrice(unitSkill.level);
}

// Before the first wave, returns at least the price of the latest build or upgrade.
int BaseTower::GetSellCost() const {
    const int baseRefund = m_sellCost + int(std::lround(m_skillRefundFraction * float(m_goldSpentOnSkills)));
    const int loss = std::max(m_goldSpentOnTower + m_goldSpentOnSkills - baseRefund, 0);
    const int refund = baseRefund + int(m_lossRefundFraction * float(loss));
    return Battle::Current().plan.StartedWaves() < 1 ? std::max(cost, refund) : refund;
}

void BaseTower::ReturnToPool() {
    SetLayer(LayerConstants::DEFAULT);
    TowerSpawner::ReturnTower(this);
}

void BaseTower::SelectUnit() {
    if (mySlot) mySlot->OnPressed();
}

void BaseTower::SetAnimation(const std::string& trigger) {
    if (myAnim) myAnim->SetTrigger(trigger);
}
