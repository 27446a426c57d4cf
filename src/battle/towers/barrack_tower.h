#pragma once
#include "base_tower.h"
#include "battle/towers/soldiers/stunning_blows.h"
#include "rally_point_owner.h"
#include "tower_rally_module.h"

class BarrackTowerData;
class Soldier;

// Does not fight but trains soldiers, and sends them where the player wants them. Its own numbers of health, armor and
// damage are theirs. Whoever fell and is gone is replaced: the first at once, each other after a time of training.
class BarrackTower : public BaseTower, public RallyPointOwner {
public:
    int soldierCount = 3;
    FIELDS(BaseTower, soldierCount)
    float trainingTime = 0;
    Ref<Soldier> soldierTemplate;      // the template of its soldiers
    std::vector<Ref<Soldier>> troops;  // those who fell, too, until they are gone
    TowerRallyModule barrackRallyModule;
    StunningBlows stunningBlows;

    void InitData() override;
    void UpgradeSkill(int id) override;
    void ReturnToPool() override;
    bool CanShowRange() const override { return false; }
    void UpdateAttackRange() override {}
    const BaseUnit* TrainedUnit() const override;
    void HandleOnRallyPointChosen(const Vec3& point, bool isSuccess) override;
    void OnSoldierGetKilled(Soldier* soldier);

protected:
    void OnDisable() override;
    void InitTraining(const BarrackTowerData& row, int soldierId, const TowerStats& stats, UpgradeLevels levels);
    void OnInitTower() override;
    void TakeOver(BaseTower& old) override;
    void HandOver(BaseTower& next) override;
    virtual int FirstSkillOfSoldiers() const { return 0; }  // among those that are bought here

private:
    void SpawnSoldier();
    void TryReplaceSoldier();
    void FinishTraining();
    void UpdateSoldierSkills(Soldier& soldier) const;
    int FreeSoldierIndex() const;  // the first free place in the troop
    void CloseDoor();
    bool m_isSoldierReady = true;
};
