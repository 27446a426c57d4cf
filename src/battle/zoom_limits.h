#pragma once
#include "engine/engine.h"

// Sets the camera's limits for this map: the given sizes, and the edges of the battlefield.
class ZoomLimits : public Component {
public:
    float minOrtho = 4, maxOrtho = 5.76f;
    FIELDS(Component, minOrtho, maxOrtho)

protected:
    void OnEnable() override;
};
