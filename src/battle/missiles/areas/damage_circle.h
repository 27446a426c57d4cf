#pragma once
#include "damage_area.h"

// Explosions, and blows that hit all around.
class DamageCircle : public DamageArea {
public:
    void Init(float radius, const DamageAreaConfig& config) {
        Shape().SetRadius(radius);
        Activate(config);
    }
};
