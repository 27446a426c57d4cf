#pragma once
#include "engine/engine.h"

class BaseUnit;

// The eyes of a unit: a child object with a circle, on a trigger's layer. Tells its host, who is a HasRangeUnit, of
// each living enemy that comes in and of each that leaves or dies. The host moves it to layer 0 to close its eyes; all
// leave then, and come anew when it is opened again.
class Range : public Component {
public:
    Ref<BaseUnit> myHost;    // the unit above it, unless the template names another
    Ref<Collider> myCircle;  // on the same object
    FIELDS(Component, myHost, myCircle)
    void SetRadius(float radius) { myCircle->SetRadius(radius); }

protected:
    void OnCreate() override;
    void OnContactBegin(Collider& other) override;
    void OnContactEnd(Collider& other) override;
};
