#pragma once
#include "base_hero.h"

// Brother Humphrey. He may rise again on the spot; his other skills hear whether he did.
class Devuzuru : public BaseHero {
public:
    Event<bool> OnRevive;
    void DevuzuruRevive(bool isRevive) { OnRevive.Raise(isRevive); }
};
