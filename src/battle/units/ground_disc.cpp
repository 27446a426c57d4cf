#include "base_unit.h"
#include "picture/sprite.h"

// Lies under somebody who fights for the player, as long as he stands there to be seen.
class GroundDisc : public Sprite {
public:
    void DrawBelowUnits(Painter& painter) override {
        const BaseUnit* unit = GetNode().GetInParents<BaseUnit>();
        if (unit && !unit->isDead && unit->myAnim->IsEnabled()) Sprite::Draw(painter);
    }
    void Draw(Painter&) override {}
};
REGISTER_COMPONENT(GroundDisc)
