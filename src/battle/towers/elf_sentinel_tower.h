#pragma once
#include "barrack_tower.h"

class Archer;

// A barracks with an archer on the roof, who shoots even while the tower is stunned. The soldiers' stats use the
// player's barracks upgrades; the archer's stats and the price use the archer upgrades. The first skill is the
// archer's, the second one the soldiers'.
class ElfSentinelTower : public BarrackTower, public IUpdatable {
public:
    float maxRangedAttackInterval = 0, rangedAttackInterval = 0;  // seconds between two arrows
    Ref<Archer> myArcher;                                         // found among the child objects

    void InitData() override;
    bool CanShowRange() const override { return true; }
    void UpdateAttackRange() override;
    void OnUnitEnteredRange(BaseUnit* enemy) override;
    void OnUnitLeftRange(BaseUnit* enemy) override;
    void UpdateManually() override;

protected:
    void OnCreate() override;
    void OnEnable() override { UpdateManager::Instance().Register(*this); }
    void OnDisable() override;
    void OnInitTower() override;
    int FirstSkillOfSoldiers() const override { return 1; }
};
