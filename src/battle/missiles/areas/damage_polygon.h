#pragma once
#include "damage_area.h"

// The template defines the polygon. No attack uses this shape yet.
class DamagePolygon : public DamageArea {
public:
    void Init(const DamageAreaConfig& config) { Activate(config); }
};
