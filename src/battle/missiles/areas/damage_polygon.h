#pragma once
#include "damage_area.h"

// Its shape is that of its template.
class DamagePolygon : public DamageArea {
public:
    void Init(const DamageAreaConfig& config) { Activate(config); }
};
