#pragma once
#include "engine/engine.h"

// An event that belongs to one map. It stands beside the MapController in the map's template. Init runs when the battle
// has loaded.
class MapEvent : public Component {
public:
    virtual void Init() = 0;
};
