#pragma once
#include "engine/engine.h"

// What happens on one map only: its template has one beside the MapController. It begins once the battle has loaded.
class MapEvent : public Component {
public:
    virtual void Init() = 0;
};
