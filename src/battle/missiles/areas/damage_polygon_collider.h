#pragma once
#include "damage_area.h"

// Its shape is that of its template.
class DamagePolygonCollider : public DamageArea {
public:
    void Init(const Blast& blast) { Arm(blast); }
};
