#pragma once
#include "engine/engine.h"

// How near and how far the player may look at this map; its edges are those of the battlefield.
class ZoomLimits : public Component {
public:
    float minOrtho = 4, maxOrtho = 5.76f;
    FIELDS(Component, minOrtho, maxOrtho)

protected:
    void OnEnable() override;
};
