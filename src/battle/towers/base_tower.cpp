#include "base_tower.h"

#include "base/layer_constants.h"
#include "battle/battle.h"
#include "battle/tower_point_controller.h"
#include "design/units/tower_data.h"
#include "ids/effect_id.h"
#include "player/profile.h"
#include "player/progress.h"
#include "tower_spawner.h"

REGISTER_COMPONENT(BaseTower)

BaseTower::BaseTower() = default;
BaseTower::BaseTower(const BaseTower&) = default;
BaseTower::~BaseTower() = default;

UpgradeLevels BaseTower::LevelsOf(UpgradeType line) { return Profile<Progress>().LevelsOf(line); }

TowerStrength BaseTower::InitTowerRow(const BaseTowerData& row, const UpgradeTowerPurpleData& purple,
                                      UpgradeLevels levels) {
    const TowerStrength strength = row.StrengthAt(levels);
    id = row.id;
    SetStats(strength);
    cost = strength.cost;
    m_sellCost = strength.sellCost;
    m_sellSkillsPart = row.sellSkillsPart;
    constexpr int kRefund = 3;
    m_savedPart = levels.purple >= kRefund ? purple.refundGoldPercent : 0;
    return strength;
}

void BaseTower::ReduceSkillPrices(float part) {
    for (const LearntSkill& skills : mySkills)
        if (skills.skill) skills.skill->ReducePrice(part);
}

std::string BaseTower::MyName() const {
    return Ui::Get().texts.Get("tower/tower_name_" + std::to_string(id) + "_" + std::to_string(GetTowerId()));
}

void BaseTower::InitTower(TowerPointController* point) {
    Init();
    target = nullptr;
    SetFlip(false);  // not to where its last life looked
    SetLayer(LayerConstants::TOWER);
    rallyRange = maxRallyRange;
    rallyRange2 = maxRallyRange2;
    myPoint = point;
    if (level < 1) m_towerGold = cost;
    m_skillGold = 0;
    for (LearntSkill& skills : mySkills) {
        skills.level = -1;
        skills.isReady = true;
    }
    Effect::Show(EffectId::BUILD_TOWER, Position());
    SubInitTower();
}

void BaseTower::OnUpgrade(int to) {
    const BaseTower* kind = size_t(to) < nextLevelTower.size() ? nextLevelTower[size_t(to)].Get() : nullptr;
    BaseTower* next = TowerSpawner::GetTower(id, level + 1, kind ? kind->branch : to);
    if (!next) return;
    next->GetNode().SetPosition(Position());
    next->m_towerGold = m_towerGold + m_skillGold + next->cost;
    if (myPoint) myPoint->myTower = next;
    next->TakeOver(*this);
    next->InitTower(myPoint);
    HandOver(*next);
    OnInactive();
}

void BaseTower::OnUpgradeSkill(int skill) {
    if (skill < 0 || skill >= int(mySkills.size())) return;
    LearntSkill& skills = mySkills[size_t(skill)];
    if (skills.level >= kSkillLevels - 1) return;
    if (!skills.IsLearnt()) (skill == 0 ? upgradeSkill0 : upgradeSkill1).Speak();
    ++skills.level;
    if (skills.skill) m_skillGold += skills.skill->GetPrice(skills.level);
}

// Before the first wave begins, at least what the latest build or upgrade has cost.
int BaseTower::GetSellCost() const {
    const int plain = m_sellCost + int(std::lround(m_sellSkillsPart * float(m_skillGold)));
    const int lost = std::max(m_towerGold + m_skillGold - plain, 0);
    const int sells = plain + int(m_savedPart * float(lost));
    return Battle::Now().plan.CurrentWave() < 1 ? std::max(cost, sells) : sells;
}

void BaseTower::OnInactive() {
    SetLayer(LayerConstants::DEFAULT);
    TowerSpawner::PushTower(this);
}

void BaseTower::SelectUnit() {
    if (myPoint) myPoint->OnPressed();
}

void BaseTower::SetAnimation(const std::string& trigger) {
    if (myAnim) myAnim->SetTrigger(trigger);
}
