#include "base_unit.h"
#include "picture/sprite.h"

// A disc on the ground under one of the player's units, drawn while the unit is alive and visible.
class GroundDisc : public Sprite {
public:
    void DrawBelowUnits(Painter& painter) override {
        const BaseUnit* unit = GetNode().GetInParents<BaseUnit>();
        if (unit && !unit->isDead && unit->myAnim->IsEnabled()) Sprite::Draw(painter);
    }
    void Draw(Painter&) override {}
};
REGISTER_COMPONENT(GroundDisc)
