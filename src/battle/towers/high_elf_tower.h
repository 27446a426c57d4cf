#pragma once
#include "archer_tower.h"

// Now and then the archer whose turn it is shoots a burst of quick arrows instead.
class HighElfTower : public ArcherTower {
public:
    void InitTower(TowerSlot* point) override;
    void OnDetectEnemyInRange(BaseUnit* enemy) override;
    void OnEnemyGetOutRange(BaseUnit* enemy) override;
    void UpdateManually() override;

private:
    void UpdateArcherTarget();
    void EndBurst();
    void EndCooldown();
    bool m_isCasting = false;
};
