#include "barrack_tower.h"

#include "base/types/upgrade_type.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/map_controller.h"
#include "battle/on_ground.h"
#include "battle/tower_point_controller.h"
#include "battle/towers/soldiers/soldier_spawner.h"
#include "design/units/tower_data.h"
#include "design/units/tower_tables.h"

REGISTER_COMPONENT(BarrackTower)

void BarrackTower::InitData() {
    const auto row = Tables::barracks[GetTowerId()];
    if (!row) return;
    const UpgradeLevels levels = LevelsOf(UpgradeType::Barrack);
    InitTraining(*row, row->soldierId, InitTowerRow(*row, *row->purpleData, levels), levels);
}

void BarrackTower::InitTraining(const BarrackTowerData& row, int soldierId, const TowerStrength& strength,
                                UpgradeLevels levels) {
    timeTrainNewSoldier = strength.timeTrainNewSoldier;
    maxRallyRange = row.rallyRange;
    maxRallyRange2 = row.rallyRange2;
    stunningBlows = StunningBlows::Of(*row.purpleData, levels.purple);
    mySoldier = SoldierSpawner::Template(soldierId);
    if (!mySoldier) return;
    mySoldier->SetStats(strength);
    mySoldier->id = soldierId;
}

const BaseUnit* BarrackTower::Troop() const { return mySoldier; }

void BarrackTower::SubInitTower() {
    if (!barrackRallyModule.isRally) barrackRallyModule.Rally(myPoint ? myPoint->defaultPos : Position());
    troops.clear();
    m_isNewTroopReady = true;
    for (int i = 0; i < numOfSoldier; ++i) Train();
}

void BarrackTower::OnDisable() {
    BaseTower::OnDisable();
    barrackRallyModule.Reset();
}

void BarrackTower::OnInactive() {
    for (Soldier* soldier : std::exchange(troops, {})) SoldierSpawner::PushSoldier(soldier);
    BaseTower::OnInactive();
}

// ---- Training

int BarrackTower::GetSoldierIndexPoint() const {
    const auto isHeld = [this](int place) {
        return std::any_of(troops.begin(), troops.end(),
                           [&](const Soldier* soldier) { return soldier->soldierRallyModule.id == place; });
    };
    int place = 0;
    while (place < numOfSoldier - 1 && isHeld(place)) ++place;
    return place;
}

void BarrackTower::Train() {
    Soldier* soldier = mySoldier ? SoldierSpawner::GetSoldier(mySoldier->id) : nullptr;
    if (!soldier) return;
    const Vec3 door = Position() + TowerRallyModule::DEFAULT_SPAWN_POINT;
    soldier->GetNode().SetPosition(OnGround(door));
    soldier->Init(this, barrackRallyModule.rallyPoint, GetSoldierIndexPoint());
    Teach(*soldier);
    soldier->critChance.Share(critChance);  // what an aura gives the tower is theirs, too
    troops.push_back(soldier);
    if (!myAnim) return;
    constexpr float kStandsOpen = 0.9f;
    myAnim->PlayOver("open");
    Invoke<&BarrackTower::CloseDoor>(kStandsOpen);
}

void BarrackTower::CloseDoor() { myAnim->PlayOverBack("open"); }

void BarrackTower::TrainNewSoldier() {
    if (!m_isNewTroopReady || int(troops.size()) >= numOfSoldier) return;
    Train();
    m_isNewTroopReady = false;
    Invoke<&BarrackTower::ReadyToTrain>(timeTrainNewSoldier);
}

void BarrackTower::ReadyToTrain() {
    m_isNewTroopReady = true;
    TrainNewSoldier();
}

void BarrackTower::OnSoldierGetKilled(Soldier* soldier) {
    std::erase(troops, soldier);
    TrainNewSoldier();
}

void BarrackTower::Teach(Soldier& soldier) const {
    const size_t first = size_t(FirstSkillOfSoldiers());
    for (size_t i = first; i < mySkills.size(); ++i) soldier.UpgradeSkill(int(i - first), mySkills[i].level);
}

void BarrackTower::OnUpgradeSkill(int skill) {
    BaseTower::OnUpgradeSkill(skill);
    for (Soldier* soldier : troops) Teach(*soldier);
}

// ---- Orders

void BarrackTower::HandleOnRallyDone(const Vec3& point, bool isSuccess) {
    if (!isSuccess)  // as near to there as they may gather
        return BattleNews::RallyDone.Raise(Battle::Now().map->NearestWalkable(point, Position(), rallyRange), true);
    barrackRallyModule.Rally(point);
    for (Soldier* soldier : troops) soldier->SetNewRallyPoint(barrackRallyModule.rallyPoint, true);
}

void BarrackTower::TakeOver(BaseTower& old) {
    if (const BarrackTower* before = old.As<BarrackTower>())
        barrackRallyModule.Upgrade(before->barrackRallyModule.rallyPoint);
}

// The new soldiers take the places of the old ones, in the middle of a fight, too.
void BarrackTower::HandOver(BaseTower& next) {
    BarrackTower* heir = next.As<BarrackTower>();
    for (Soldier* old : std::exchange(troops, {})) {
        if (heir)
            for (Soldier* young : heir->troops)
                if (young->soldierRallyModule.id == old->soldierRallyModule.id) young->OnUpgradeFrom(*old);
        SoldierSpawner::PushSoldier(old);
    }
}
