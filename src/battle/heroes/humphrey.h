#pragma once
#include "base_hero.h"

// The hero Brother Humphrey, whom one of his skills may revive at once. The event tells the other skills whether it
// did.
class Humphrey : public BaseHero {
public:
    Event<bool> onSelfRevive;
    void RaiseSelfRevive(bool hasRevived) { onSelfRevive.Raise(hasRevived); }
};
