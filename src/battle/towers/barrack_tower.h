#pragma once
#include "base_tower.h"
#include "battle/towers/soldiers/stunning_blows.h"
#include "tower_rally_module.h"
#include "troop_leader.h"

class BarrackTowerData;
class Soldier;

// Does not fight but trains soldiers, and sends them where the player wants them. Its own numbers of health, armor and
// damage are theirs. Whoever fell and is gone is replaced: the first at once, each other after a time of training.
class BarrackTower : public BaseTower, public TroopLeader {
public:
    int numOfSoldier = 3;
    FIELDS(BaseTower, numOfSoldier)
    float timeTrainNewSoldier = 0;
    Ref<Soldier> mySoldier;            // the template of its soldiers
    std::vector<Ref<Soldier>> troops;  // those who fell, too, until they are gone
    TowerRallyModule barrackRallyModule;
    StunningBlows stunningBlows;

    void InitData() override;
    void OnUpgradeSkill(int id) override;
    void OnInactive() override;
    bool CheckCanShowRangeTower() const override { return false; }
    void UpdateRanged() override {}
    const BaseUnit* Troop() const override;
    void HandleOnRallyDone(const Vec3& point, bool isSuccess) override;
    void OnSoldierGetKilled(Soldier* soldier);

protected:
    void OnDisable() override;
    void InitTraining(const BarrackTowerData& row, int soldierId, const TowerStrength& strength, UpgradeLevels levels);
    void SubInitTower() override;
    void TakeOver(BaseTower& old) override;
    void HandOver(BaseTower& next) override;
    virtual int FirstSkillOfSoldiers() const { return 0; }  // among those that are bought here

private:
    void Train();
    void TrainNewSoldier();
    void ReadyToTrain();
    void Teach(Soldier& soldier) const;
    int GetSoldierIndexPoint() const;  // the first free place in the troop
    void CloseDoor();
    bool m_isNewTroopReady = true;
};
