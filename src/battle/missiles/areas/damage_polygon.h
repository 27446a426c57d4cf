#pragma once
#include "damage_area.h"

// The template defines the polygon.
class DamagePolygon : public DamageArea {
public:
    void Init(float scale, const DamageAreaConfig& config) {
        GetNode().SetLocalScale({scale, scale, 1});
        Activate(config);
    }
};
