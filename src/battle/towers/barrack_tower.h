#pragma once
#include "base_tower.h"
#include "battle/towers/soldiers/stunning_blows.h"
#include "rally_point_owner.h"
#include "tower_rally_module.h"

class BarrackTowerData;
class Soldier;

// A tower that does not attack, but trains soldiers and sends them to the rally point. Its health, armor and damage are
// the stats of the soldiers. A dead soldier is replaced when the body disappears, but at most one soldier in each
// training time.
class BarrackTower : public BaseTower, public RallyPointOwner {
public:
    int soldierCount = 3;
    FIELDS(BaseTower, soldierCount)
    float trainingTime = 0;
    Ref<Soldier> soldierTemplate;      // also holds the stats for new soldiers
    std::vector<Ref<Soldier>> troops;  // includes dead soldiers until their bodies disappear
    TowerRallyModule barrackRallyModule;
    StunningBlows stunningBlows;

    void InitData() override;
    void UpgradeSkill(int skill) override;
    void ReturnToPool() override;
    bool CanShowRange() const override { return false; }
    void UpdateAttackRange() override {}
    const BaseUnit* TrainedUnit() const override;
    void HandleOnRallyPointChosen(const Vec3& point, bool isAllowed) override;
    void OnSoldierRemoved(Soldier* soldier);

protected:
    void OnDisable() override;
    void InitTraining(const BarrackTowerData& row, int soldierId, const TowerStats& stats, UpgradeLevels levels);
    void OnInitTower() override;
    void TakeOver(BaseTower& old) override;
    void HandOver(BaseTower& next) override;
    virtual int FirstSkillOfSoldiers() const { return 0; }  // index in mySkills; skills before it are the tower's own

private:
    void SpawnSoldier();
    void TryReplaceSoldier();
    void FinishTraining();
    void UpdateSoldierSkills(Soldier& soldier) const;
    int FreeSoldierIndex() const;  // the first free index in the troop
    void CloseDoor();
    bool m_isSoldierReady = true;
};
