#include "range_unit.h"

#include "base_unit.h"
#include "range_melle_attack_unit.h"

REGISTER_COMPONENT(RangeUnit)
REGISTER_COMPONENT(RangeMelleAttackUnit)

bool RangeMelleAttackUnit::Sees(const BaseUnit& unit) const { return !unit.IsType(UnitType::FLY); }
