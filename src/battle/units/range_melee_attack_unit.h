#pragma once
#include "range_unit.h"

// Swords do not reach those who fly.
class RangeMeleeAttackUnit : public RangeUnit {
protected:
    bool Sees(const BaseUnit& unit) const override;
};
