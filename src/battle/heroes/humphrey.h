#pragma once
#include "base_hero.h"

// The hero Brother Humphrey. One of his skills may revive him shortly after his death. onSelfRevive is raised with
// true when the skill has revived him, and with false when it fails.
class Humphrey : public BaseHero {
public:
    Event<bool> onSelfRevive;
};
