#pragma once
#include "base_hero.h"

// The hero Brother Humphrey. One of his skills may revive him shortly after death. onSelfRevive tells his other skills
// whether that skill has revived him.
class Humphrey : public BaseHero {
public:
    Event<bool> onSelfRevive;
    void RaiseSelfRevive(bool hasRevived) { onSelfRevive.Raise(hasRevived); }
};
