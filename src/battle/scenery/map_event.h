#pragma once
#include "engine/engine.h"

// An event that belongs to one map. In the map's template it is on the same object as the MapController. Init runs when
// the battle has loaded.
class MapEvent : public Component {
public:
    virtual void Init() = 0;
};
