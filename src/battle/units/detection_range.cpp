#include "detection_range.h"

#include "base_unit.h"

REGISTER_COMPONENT(DetectionRange)

BaseUnit* DetectionRange::FindFirst() const {
    for (BaseUnit* unit : units)
        if (unit && !unit->isDead) return unit;
    return nullptr;
}

bool DetectionRange::Contains(const BaseUnit* unit) const {
    return unit && std::find(units.begin(), units.end(), unit) != units.end();
}

BaseUnit* DetectionRange::FindUnit(const Collider& body) const {
    BaseUnit* unit = body.Get<BaseUnit>();
    return unit && (seesFlyers || !unit->IsType(UnitType::FLY)) ? unit : nullptr;
}

void DetectionRange::OnContactBegin(Collider& other) {
    BaseUnit* unit = FindUnit(other);
    if (!unit || unit->isDead) return;
    units.push_back(unit);
    unitEntered.Raise(unit);
}

void DetectionRange::OnContactEnd(Collider& other) {
    BaseUnit* unit = FindUnit(other);
    if (!unit) return;
    std::erase(units, unit);
    unitLeft.Raise(unit);
}
