#pragma once
#include "damage_area.h"

// The splash of nearly everything: explosions, shock waves, blows that hit all around.
class DamageCircle : public DamageArea {
public:
    void Init(float radius, const Blast& blast) {
        Shape().SetRadius(radius);
        Arm(blast);
    }
};
