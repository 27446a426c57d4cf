#pragma once
#include "archer_tower.h"

// An archer tower that can shoot a burst of quick arrows. The archer whose turn it is shoots all of them.
class HighElfTower : public ArcherTower {
public:
    void InitTower(TowerSlot* slot) override;
    void OnUnitEnteredRange(BaseUnit* enemy) override;
    void OnUnitLeftRange(BaseUnit* enemy) override;
    void UpdateManually() override;

private:
    void UpdateArcherTarget();
    void EndBurst();
    void EndCooldown();
    bool m_isCasting = false;
};
