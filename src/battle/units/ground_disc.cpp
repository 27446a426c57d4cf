#include "base_unit.h"
#include "picture/sprite.h"

// Lies under somebody who fights for the player, as long as he stands.
class GroundDisc : public Sprite {
public:
    void DrawUnder(Painter& painter) override {
        if (const BaseUnit* unit = Get<BaseUnit>(); unit && !unit->isDead) Sprite::Draw(painter);
    }
    void Draw(Painter&) override {}
};
REGISTER_COMPONENT(GroundDisc)
