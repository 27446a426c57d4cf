#pragma once
#include "archer_tower.h"

// Placed by the map. It shoots for free, learns nothing and cannot be selected, and no stun stops its archer. No table
// has a row for it: its numbers stand in its template.
class WatchTower : public ArcherTower {
public:
    FIELDS(ArcherTower, maxAttackRange, maxAttackInterval, minRangedDamage, maxRangedDamage)
    void InitData() override {}
    void SelectUnit() override {}

protected:
    bool CanAttack() const override { return canAttack; }
};
