#pragma once
#include "archer_tower.h"

// An archer tower that the map places. It has no skills and shoots even while stunned. It cannot be selected: taps on it
// are meant for units behind it. Its stats are in its template, not in a design table.
class WatchTower : public ArcherTower {
public:
    FIELDS(ArcherTower, maxAttackRange, maxAttackInterval, minRangedDamage, maxRangedDamage)
    void InitData() override {}
    bool CanBeTapped() const override { return false; }

protected:
    bool IsFreeToAttack() const override { return canAttack; }
};
