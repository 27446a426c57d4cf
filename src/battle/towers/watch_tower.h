#pragma once
#include "archer_tower.h"

// An archer tower that the map places. It has no skills, cannot be selected, and shoots even while stunned. Its stats
// are in its template, not in a design table.
class WatchTower : public ArcherTower {
public:
    FIELDS(ArcherTower, maxAttackRange, maxAttackInterval, minRangedDamage, maxRangedDamage)
    void InitData() override {}
    void SelectUnit() override {}

protected:
    bool IsFreeToAttack() const override { return canAttack; }
};
