#pragma once
#include "arrow.h"

// Kills its victim at once. Bosses only take the usual damage. No archer has this arrow yet.
class InstantKillArrow : public Arrow {
protected:
    void Strike(BaseUnit& victim) override;
};
