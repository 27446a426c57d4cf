#pragma once
#include "archer_tower.h"

// An archer tower that can shoot a burst of quick arrows. The archer whose turn it is shoots all of them.
class HighElfTower : public ArcherTower {
public:
    void InitTower(TowerSlot* slot) override;
    void UpdateManually() override;

private:
    void ContinueBurst();
    void EndBurst();
    void EndCooldown();
    bool m_isCasting = false;
};
