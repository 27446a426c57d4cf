#pragma once
#include "damage_area.h"

// The template defines the polygon.
class DamagePolygon : public DamageArea {
public:
    void Init(const DamageAreaConfig& config) { Activate(config); }
};
