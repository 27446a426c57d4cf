#pragma once
#include "barrack_tower.h"

class Archer;

// Barracks with an archer on the roof, who shoots even while his tower is stunned. Its soldiers follow the player's
// upgrades for barracks; price and bow follow those for archers. Its first skill is the archer's, the second one that
// of the soldiers.
class ElfSentinelTower : public BarrackTower, public IUpdatable {
public:
    float maxRangedAttackInterval = 0, rangedAttackInterval = 0;  // seconds between two arrows
    Ref<Archer> myArcher;                                         // found among its children

    void InitData() override;
    bool CanShowRange() const override { return true; }
    void UpdateAttackRange() override;
    void OnDetectEnemyInRange(BaseUnit* enemy) override;
    void OnEnemyGetOutRange(BaseUnit* enemy) override;
    void UpdateManually() override;

protected:
    void OnCreate() override;
    void OnEnable() override { UpdateManager::Instance().Register(*this); }
    void OnDisable() override;
    void OnInitTower() override;
    int FirstSkillOfSoldiers() const override { return 1; }
};
