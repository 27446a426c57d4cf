#pragma once
#include "engine/engine.h"

// The store of an edition that takes no money. It says so, asks, and then goes the whole way of a real one;
// settings.xml can switch it off.
class TrialStore : public Component {
protected:
    void OnCreate() override;
};
