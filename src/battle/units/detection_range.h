#pragma once
#include "base/layer_constants.h"
#include "engine/engine.h"

class BaseUnit;

// Eyes: a circle on a child object, on a trigger's layer. Keeps whom it sees, and tells of each living unit that comes
// in and of each that leaves or falls. Closed or switched off it sees nobody: all leave then, and come anew when it is
// opened again.
class DetectionRange : public Component {
public:
    bool seesFlyers = true;
    FIELDS(Component, seesFlyers)
    Event<BaseUnit*> enemyInRange, enemyOutRange;
    std::vector<Ref<BaseUnit>> units;  // in order of arrival; the dead too, until they have left

    BaseUnit* FindFirst() const;  // of the living
    bool Contains(const BaseUnit* unit) const;
    void SetRadius(float radius) { Get<Collider>()->SetRadius(radius); }
    float Radius() const { return Get<Collider>()->Radius(); }
    void SetDetecting(bool isOn, int layer = LayerConstants::ENEMY_ONLY) {
        GetNode().SetLayer(isOn ? layer : LayerConstants::DEFAULT);
    }

protected:
    void OnContactBegin(Collider& other) override;
    void OnContactEnd(Collider& other) override;

private:
    BaseUnit* FindUnit(const Collider& body) const;
};
