#pragma once
#include "engine/engine.h"

class BaseUnit;

// Keeps the units inside a circle, and tells its owner of each that comes or leaves:
//     range->EnemyInRange.Set<&BaseHero::OnEnemyInRange>(this);
// It stands on a trigger's layer, with the circle on the same object. Switched off, it is empty.
class DetectRange : public Component {
public:
    Event<BaseUnit*> enemyInRange, enemyOutRange;
    std::vector<Ref<BaseUnit>> list;  // in order of arrival; the dead too, until they have left

    void SetRange(float range) { Circle().SetRadius(range); }
    float GetRange() const { return Circle().Radius(); }
    void SetActive(bool isActive) { GetNode().SetActive(isActive); }
    Collider& Circle() const { return *Get<Collider>(); }

protected:
    virtual bool Sees(const BaseUnit&) const { return true; }
    void OnContactBegin(Collider& other) override;
    void OnContactEnd(Collider& other) override;
};
