#pragma once
#include "engine/engine.h"

// A store for editions that take no money. It asks the player to confirm that nothing is charged, and then delivers the
// goods like a real store. settings.xml can disable it.
class TrialStore : public Component {
protected:
    void OnCreate() override;
};
