#pragma once
#include "engine/engine.h"
#include "tap_target.h"

class BaseTower;

// A place for a tower.
class TowerSlot : public Component, public TapTarget {
public:
    Ref<BaseTower> myTower;
    Vec3 defaultRallyPoint;  // where the units of a tower here gather at first

    static inline Event<TowerSlot*> Pressed;  // what can be built here, or done with the tower?
    void OnPressed() { Pressed.Raise(this); }
    void SetPictureVisible(bool isVisible);
    void HandleTap() override { OnPressed(); }
};
