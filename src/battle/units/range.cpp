#include "range.h"

#include "base_unit.h"
#include "has_range_unit.h"

REGISTER_COMPONENT(Range)

void Range::OnCreate() {
    if (!myCircle) myCircle = Get<Collider>();
    if (!myHost) myHost = GetNode().GetInParents<BaseUnit>();
    if (myHost && !myHost->As<HasRangeUnit>()) LogError(GetNode().name + ": its host does not look out for enemies");
}

void Range::OnContactBegin(Collider& other) {
    BaseUnit* unit = other.Get<BaseUnit>();
    HasRangeUnit* host = myHost ? myHost->As<HasRangeUnit>() : nullptr;
    if (host && unit && !unit->isDead) host->OnDetectEnemyInRange(unit);
}

void Range::OnContactEnd(Collider& other) {
    BaseUnit* unit = other.Get<BaseUnit>();
    HasRangeUnit* host = myHost ? myHost->As<HasRangeUnit>() : nullptr;
    if (host && unit) host->OnEnemyGetOutRange(unit);
}
