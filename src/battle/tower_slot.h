#pragma once
#include "engine/engine.h"
#include "tap_target.h"

class BaseTower;

// A place where the player can build a tower.
class TowerSlot : public Component, public TapTarget {
public:
    Ref<BaseTower> myTower;
    Vec3 defaultRallyPoint;  // where a new tower's units gather, until the player sends them elsewhere

    static inline Event<TowerSlot*> Pressed;  // opens the menu to build, upgrade or sell
    void OnPressed() { Pressed.Raise(this); }
    void SetPictureVisible(bool isVisible);
    void HandleTap() override;

private:
    void SetPictureOpacity(float opacity);
};
