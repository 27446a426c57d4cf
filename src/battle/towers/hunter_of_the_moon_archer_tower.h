#pragma once
#include "archer_tower.h"

// Its hunters learn to shoot both at once, at two targets if there are two. It knows how many other archer towers stand
// on the map: their explosive shots come more often with each.
class HunterOfTheMoonArcherTower : public ArcherTower {
public:
    int otherArcherTowerCount = 0;
    void InitTower(TowerSlot* point) override;

protected:
    void OnDisable() override;
    void BeginAttack() override;

private:
    BaseUnit* FindSecondEnemy() const;  // the first one, when it is alone
    void HandleTowersChanged(BaseTower* tower);
    void CountOtherArcherTowers();
};
