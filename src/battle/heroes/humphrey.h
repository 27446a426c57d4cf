#pragma once
#include "base_hero.h"

// Brother Humphrey. He may rise again on the spot; his other skills hear whether he did.
class Humphrey : public BaseHero {
public:
    Event<bool> onSelfRevive;
    void RaiseSelfRevive(bool isRevive) { onSelfRevive.Raise(isRevive); }
};
