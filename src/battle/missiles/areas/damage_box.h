#pragma once
#include "damage_area.h"

class DamageBox : public DamageArea {
public:
    void Init(Vec2 size, const DamageAreaConfig& config) {
        Shape().SetSize(size);
        Activate(config);
    }
};
