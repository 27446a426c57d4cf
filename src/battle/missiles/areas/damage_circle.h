#pragma once
#include "damage_area.h"

// Explosions, and blows that hit all around.
class DamageCircle : public DamageArea {
public:
    void Init(float radius, const Blast& blast) {
        Shape().SetRadius(radius);
        Arm(blast);
    }
};
