#pragma once
#include "engine/engine.h"

// Brings to life what stands on the map: for each of its marks the template "Environments/<what>", if there is one.
class Environment : public Component {
protected:
    void OnStart() override;
};
