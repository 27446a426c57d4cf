#include "elf_sentinel_tower.h"

#include "archer.h"
#include "archer_skills.h"
#include "base/types/upgrade_type.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle/units/range.h"
#include "design/units/tower_data.h"
#include "design/units/tower_tables.h"
#include "ids/soldier_id.h"

REGISTER_COMPONENT(ElfSentinelTower)

// Shoots an arrow that explodes as soon as he has another one.
class SentinelArcher : public Archer {
protected:
    void OnEnable() override {
        Archer::OnEnable();
        m_isReady = true;
    }
    std::string ChooseShot() override {
        const LearntSkill& learnt = SkillOfTower(0);
        const auto* skill = learnt.Learnt<ExplodeArrowSkill>();
        if (!skill || !m_isReady || myTower->isSilent) return "attack";
        m_isReady = false;
        Invoke<&SentinelArcher::Reload>(skill->cooldown[size_t(learnt.level)]);
        return "skill0";
    }

private:
    void Reload() { m_isReady = true; }
    bool m_isReady = true;
};
REGISTER_COMPONENT(SentinelArcher)

void ElfSentinelTower::OnCreate() {
    BarrackTower::OnCreate();
    myArcher = GetNode().GetInChildren<Archer>();
}

void ElfSentinelTower::OnDisable() {
    BarrackTower::OnDisable();
    UpdateManager::Instance().Unregister(*this);
}

void ElfSentinelTower::InitData() {
    const auto row = Tables::elfSentinels[0];
    if (!row) return;
    const UpgradeLevels barracks = LevelsOf(UpgradeType::Barrack), archers = LevelsOf(UpgradeType::Archer);
    const TowerStrength strength = InitTowerRow(*row, *row->purpleData, barracks);
    InitTraining(*row, SoldierId::ELF_SENTINEL, strength, barracks);
    if (mySoldier)  // the bow is the archer's
        mySoldier->maxAttackRange = mySoldier->minRangedDamage = mySoldier->maxRangedDamage = 0;
    const TowerStrength bow = row->StrengthAt(archers);
    maxRangedAttackSpeed = row->rangedAttackSpeed;
    minRangedDamage = bow.minRangedDamage;
    maxRangedDamage = bow.maxRangedDamage;
    maxAttackRange = bow.attackRange;
    maxCritDamage = bow.critDamage;
    cost = bow.cost;
    ReduceSkillPrices(row->archerData->GetCostReducedPercent(archers.upgrade));
}

void ElfSentinelTower::SubInitTower() {
    BarrackTower::SubInitTower();
    readyToAttack = true;
    rangedAttackSpeed = maxRangedAttackSpeed;
    UpdateRanged();
    myArcher->minRangedDamage = minRangedDamage.Base();
    myArcher->maxRangedDamage = maxRangedDamage.Base();
    myArcher->maxCritChance = maxCritChance;
    myArcher->maxCritDamage = maxCritDamage;
    myArcher->Init();
}

void ElfSentinelTower::UpdateRanged() { myRange->SetRadius(attackRange); }

void ElfSentinelTower::OnDetectEnemyInRange(BaseUnit* enemy) {
    if (!target) target = enemy;
}

void ElfSentinelTower::OnEnemyGetOutRange(BaseUnit* enemy) {
    if (!target || target == enemy) target = myRange->list.empty() ? nullptr : myRange->list.front().Get();
}

void ElfSentinelTower::UpdateManually() {
    if (!canAttack || !readyToAttack || !target || target->isDead) return;
    HoldAttack(rangedAttackSpeed);
    myArcher->BeginAttack(*target, rangedAttackSpeed);
}
