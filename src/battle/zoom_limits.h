#pragma once
#include "engine/engine.h"

// Sets how far the camera can zoom on this map, and lets it move as far as the edges of the battlefield.
class ZoomLimits : public Component {
public:
    float minOrtho = 4, maxOrtho = 5.76f;
    FIELDS(Component, minOrtho, maxOrtho)

protected:
    void OnEnable() override;
};
