#pragma once
#include "archer_tower.h"

// An archer tower whose second skill lets both archers shoot at the same time, at two targets if possible. It counts
// the other archer towers on the map, which raise the chance of explosive arrows.
class HunterOfTheMoonArcherTower : public ArcherTower {
public:
    int otherArcherTowerCount = 0;
    void InitTower(TowerSlot* slot) override;

protected:
    void OnDisable() override;
    void BeginAttack() override;

private:
    BaseUnit* FindSecondEnemy() const;  // returns the first target if there is no other
    void HandleTowersChanged(BaseTower* tower);
    void CountOtherArcherTowers();
};
