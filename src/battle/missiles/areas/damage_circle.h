#pragma once
#include "damage_area.h"

// For explosions, and for attacks that hit all units around.
class DamageCircle : public DamageArea {
public:
    void Init(float radius, const DamageAreaConfig& config) {
        Shape().SetRadius(radius);
        Activate(config);
    }
};
