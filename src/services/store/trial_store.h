#pragma once
#include "engine/engine.h"

// A simulated store that takes no money. It asks the player to confirm each purchase, and then delivers the goods like
// a real store. `sellsForMoney` in settings.xml can disable it.
class TrialStore : public Component {
protected:
    void OnCreate() override;
};
