#pragma once
#include "barrack_tower.h"

class Archer;

// Barracks with an archer on the roof, who shoots even while his tower is stunned. Its soldiers follow the player's
// upgrades for barracks; price and bow follow those for archers. Its first skill is the archer's, the second one that
// of the soldiers.
class ElfSentinelTower : public BarrackTower, public IUpdatable {
public:
    float maxRangedAttackSpeed = 0, rangedAttackSpeed = 0;  // seconds between two arrows
    Ref<Archer> myArcher;                                   // found among its children

    void InitData() override;
    bool CheckCanShowRangeTower() const override { return true; }
    void UpdateRanged() override;
    void OnDetectEnemyInRange(BaseUnit* enemy) override;
    void OnEnemyGetOutRange(BaseUnit* enemy) override;
    void UpdateManually() override;

protected:
    void OnCreate() override;
    void OnEnable() override { UpdateManager::Instance().Register(*this); }
    void OnDisable() override;
    void SubInitTower() override;
    int FirstSkillOfSoldiers() const override { return 1; }
};
