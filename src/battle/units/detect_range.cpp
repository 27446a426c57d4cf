#include "detect_range.h"

#include "base_unit.h"

REGISTER_COMPONENT(DetectRange)

void DetectRange::OnContactBegin(Collider& other) {
    BaseUnit* unit = other.Get<BaseUnit>();
    if (!unit || !Sees(*unit)) return;
    list.push_back(unit);
    enemyInRange.Raise(unit);
}

void DetectRange::OnContactEnd(Collider& other) {
    BaseUnit* unit = other.Get<BaseUnit>();
    if (!unit || !Sees(*unit)) return;
    if (const auto found = std::find(list.begin(), list.end(), unit); found != list.end()) list.erase(found);
    enemyOutRange.Raise(unit);
}
