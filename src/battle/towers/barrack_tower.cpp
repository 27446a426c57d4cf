#include "barrack_tower.h"

#include "base/types/upgrade_type.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/ground_position.h"
#include "battle/map_controller.h"
#include "battle/tower_slot.h"
#include "battle/towers/soldiers/soldier_spawner.h"
#include "design/units/tower_data.h"
#include "design/units/tower_tables.h"

REGISTER_COMPONENT(BarrackTower)

void BarrackTower::InitData() {
    const auto row = Tables::barracks[TableRow()];
    if (!row) return;
    const UpgradeLevels levels = LevelsOf(UpgradeType::Barrack);
    InitTraining(*row, row->soldierId, InitTowerRow(*row, *row->purpleData, levels), levels);
}

void BarrackTower::InitTraining(const BarrackTowerData& row, int soldierId, const TowerStats& stats,
                                UpgradeLevels levels) {
    trainingTime = stats.soldierTrainingTime;
    maxRallyRange = row.rallyRange;
    maxRallyRange2 = row.rallyRange2;
    stunningBlows = StunningBlows::FromUpgrade(*row.purpleData, levels.purple);
    soldierTemplate = SoldierSpawner::Template(soldierId);
    if (!soldierTemplate) return;
    soldierTemplate->SetStats(stats);
    soldierTemplate->id = soldierId;
}

const BaseUnit* BarrackTower::TrainedUnit() const { return soldierTemplate; }

void BarrackTower::OnInitTower() {
    if (!barrackRallyModule.hasRallyPoint) barrackRallyModule.Rally(mySlot ? mySlot->defaultRallyPoint : Position());
    troops.clear();
    m_isSoldierReady = true;
    for (int i = 0; i < soldierCount; ++i) SpawnSoldier();
}

void BarrackTower::OnDisable() {
    BaseTower::OnDisable();
    barrackRallyModule.Reset();
}

void BarrackTower::ReturnToPool() {
    for (Soldier* soldier : std::exchange(troops, {})) SoldierSpawner::ReturnSoldier(soldier);
    BaseTower::ReturnToPool();
}

// ---- Training

int BarrackTower::FreeSoldierIndex() const {
    const auto isTaken = [this](int index) {
        return std::any_of(troops.begin(), troops.end(),
                           [&](const Soldier* soldier) { return soldier->soldierRallyModule.index == index; });
    };
    int index = 0;
    while (index < soldierCount - 1 && isTaken(index)) ++index;
    return index;
}

void BarrackTower::SpawnSoldier() {
    Soldier* soldier = soldierTemplate ? SoldierSpawner::GetSoldier(soldierTemplate->id) : nullptr;
    if (!soldier) return;
    const Vec3 door = Position() + TowerRallyModule::kSpawnOffset;
    soldier->GetNode().SetPosition(GroundPosition(door));
    soldier->Init(this, barrackRallyModule.rallyPoint, FreeSoldierIndex());
    UpdateSoldierSkills(*soldier);
    soldier->critChance.CopyModifiers(critChance);  // auras on the tower apply to its soldiers, too
    troops.push_back(soldier);
    if (!myAnim) return;
    constexpr float kDoorOpenTime = 0.9f;
    myAnim->PlayOverlay("open");
    Invoke<&BarrackTower::CloseDoor>(kDoorOpenTime);
}

void BarrackTower::CloseDoor() { myAnim->PlayOverlayBackwards("open"); }

void BarrackTower::TryReplaceSoldier() {
    if (!m_isSoldierReady || int(troops.size()) >= soldierCount) return;
    SpawnSoldier();
    m_isSoldierReady = false;
    Invoke<&BarrackTower::FinishTraining>(trainingTime);
}

void BarrackTower::FinishTraining() {
    m_isSoldierReady = true;
    TryReplaceSoldier();
}

void BarrackTower::OnSoldierRemoved(Soldier* soldier) {
    std::erase(troops, soldier);
    TryReplaceSoldier();
}

void BarrackTower::UpdateSoldierSkills(Soldier& soldier) const {
    const size_t first = size_t(FirstSkillOfSoldiers());
    for (size_t i = first; i < mySkills.size(); ++i) soldier.UpgradeSkill(int(i - first), mySkills[i].level);
}

void BarrackTower::UpgradeSkill(int skill) {
    BaseTower::UpgradeSkill(skill);
    for (Soldier* soldier : troops) UpdateSoldierSkills(*soldier);
}

// ---- Orders

void BarrackTower::HandleOnRallyPointChosen(const Vec3& point, bool isAllowed) {
    if (!isAllowed)  // use the nearest position in range instead
        return BattleEvents::RallyPointChosen.Raise(
            Battle::Current().map->NearestWalkable(point, Position(), rallyRange), true);
    barrackRallyModule.Rally(point);
    for (Soldier* soldier : troops) soldier->SetNewRallyPoint(barrackRallyModule.rallyPoint);
}

void BarrackTower::TakeOver(BaseTower& old) {
    if (const BarrackTower* barracks = old.As<BarrackTower>())
        barrackRallyModule.CopyRallyPoint(barracks->barrackRallyModule.rallyPoint);
}

// The new soldiers take over the positions and fights of the old ones.
void BarrackTower::HandOver(BaseTower& next) {
    BarrackTower* nextBarracks = next.As<BarrackTower>();
    for (Soldier* oldSoldier : std::exchange(troops, {})) {
        if (nextBarracks)
            for (Soldier* newSoldier : nextBarracks->troops)
                if (newSoldier->soldierRallyModule.index == oldSoldier->soldierRallyModule.index)
                    newSoldier->ReplaceSoldier(*oldSoldier);
        SoldierSpawner::ReturnSoldier(oldSoldier);
    }
}
