#pragma once
#include "damage_area.h"

class DamageBox : public DamageArea {
public:
    void Init(Vec2 size, const Blast& blast) {
        Shape().SetSize(size);
        Arm(blast);
    }
};
