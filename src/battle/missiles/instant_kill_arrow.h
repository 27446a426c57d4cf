#pragma once
#include "arrow.h"

// Kills its victim at once. Bosses only take the usual damage.
class InstantKillArrow : public Arrow {
protected:
    void Strike(BaseUnit& victim) override;
};
