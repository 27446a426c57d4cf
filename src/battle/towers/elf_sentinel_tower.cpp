#include "elf_sentinel_tower.h"

#include "archer.h"
#include "archer_skills.h"
#include "base/types/upgrade_type.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle/units/detection_range.h"
#include "design/units/tower_data.h"
#include "design/units/tower_tables.h"
#include "ids/soldier_id.h"

REGISTER_COMPONENT(ElfSentinelTower)

// An archer that shoots an explosive arrow whenever the tower's first skill is ready.
class SentinelArcher : public Archer {
protected:
    void OnEnable() override {
        Archer::OnEnable();
        m_isReady = true;
    }
    std::string ChooseAttackClip() override {
        const UnitSkill& unitSkill = TowerSkill(0);
        const auto* skill = unitSkill.FindUnlocked<ExplodeArrowSkill>();
        if (!skill || !m_isReady || myTower->isSilenced) return "attack";
        m_isReady = false;
        Invoke<&SentinelArcher::Reload>(skill->cooldown[size_t(unitSkill.level)]);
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
    const UpgradeLevels barrackLevels = LevelsOf(UpgradeType::Barrack), archerLevels = LevelsOf(UpgradeType::Archer);
    const TowerStats stats = InitTowerRow(*row, *row->purpleData, barrackLevels);
    InitTraining(*row, SoldierId::ELF_SENTINEL, stats, barrackLevels);
    if (soldierTemplate)  // only the archer shoots, not the soldiers
        soldierTemplate->maxAttackRange = soldierTemplate->minRangedDamage = soldierTemplate->maxRangedDamage = 0;
    const TowerStats archerStats = row->StatsAt(archerLevels);
    maxRangedAttackInterval = row->rangedAttackInterval;
    minRangedDamage = archerStats.minRangedDamage;
    maxRangedDamage = archerStats.maxRangedDamage;
    maxAttackRange = archerStats.attackRange;
    maxCritDamage = archerStats.critDamage;
    cost = archerStats.cost;
    ReduceSkillPrices(row->archerData->GetCostReductionFraction(archerLevels.silver));
}

void ElfSentinelTower::OnInitTower() {
    BarrackTower::OnInitTower();
    isReadyToAttack = true;
    rangedAttackInterval = maxRangedAttackInterval;
    UpdateAttackRange();
    myArcher->minRangedDamage = minRangedDamage.Base();
    myArcher->maxRangedDamage = maxRangedDamage.Base();
    myArcher->maxCritChance = maxCritChance;
    myArcher->maxCritDamage = maxCritDamage;
    myArcher->Init();
}

void ElfSentinelTower::UpdateAttackRange() { myRange->SetRadius(attackRange); }

void ElfSentinelTower::OnUnitEnteredRange(BaseUnit* enemy) {
    if (!target) target = enemy;
}

void ElfSentinelTower::OnUnitLeftRange(BaseUnit* enemy) {
    if (!target || target == enemy) target = myRange->FindFirst();
}

void ElfSentinelTower::UpdateManually() {
    if (target) myArcher->AimAt(*target);  // if an enemy dies while the bow is drawn, the arrow goes to the next one
    if (!canAttack || !isReadyToAttack || !target || target->isDead) return;
    DelayAttack(rangedAttackInterval);
    myArcher->BeginAttack(*target, rangedAttackInterval);
}
