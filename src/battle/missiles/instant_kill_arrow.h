#pragma once
#include "arrow.h"

// Kills its victim at once, except for bosses.
class InstantKillArrow : public Arrow {
protected:
    void Strike(BaseUnit& victim) override;
};
