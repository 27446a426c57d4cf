#include "range.h"

#include "base_unit.h"

REGISTER_COMPONENT(Range)

BaseUnit* Range::First() const {
    for (BaseUnit* unit : list)
        if (unit && !unit->isDead) return unit;
    return nullptr;
}

bool Range::Holds(const BaseUnit* unit) const {
    return unit && std::find(list.begin(), list.end(), unit) != list.end();
}

BaseUnit* Range::Seen(const Collider& body) const {
    BaseUnit* unit = body.Get<BaseUnit>();
    return unit && (seesFlyers || !unit->IsType(UnitType::FLY)) ? unit : nullptr;
}

void Range::OnContactBegin(Collider& other) {
    BaseUnit* unit = Seen(other);
    if (!unit || unit->isDead) return;
    list.push_back(unit);
    enemyInRange.Raise(unit);
}

void Range::OnContactEnd(Collider& other) {
    BaseUnit* unit = Seen(other);
    if (!unit) return;
    std::erase(list, unit);
    enemyOutRange.Raise(unit);
}
