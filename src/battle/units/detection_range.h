#pragma once
#include "base/layer_constants.h"
#include "engine/engine.h"

class BaseUnit;

// A circle on a child object that lists the units inside. Raises an event for each living unit that enters, and for
// each unit that leaves or dies. When it is disabled all units leave; they enter again when it is enabled.
class DetectionRange : public Component {
public:
    bool seesFlyers = true;
    FIELDS(Component, seesFlyers)
    Event<BaseUnit*> unitEntered, unitLeft;
    std::vector<Ref<BaseUnit>> units;  // in order of arrival; includes the dead until they have left

    BaseUnit* FindFirst() const;  // the first living unit, or null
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
