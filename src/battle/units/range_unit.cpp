#include "range_unit.h"

#include "base_unit.h"
#include "range_melee_attack_unit.h"

REGISTER_COMPONENT(RangeUnit)
REGISTER_COMPONENT(RangeMeleeAttackUnit)

bool RangeMeleeAttackUnit::Sees(const BaseUnit& unit) const { return !unit.IsType(UnitType::FLY); }
