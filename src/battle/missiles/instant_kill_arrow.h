#pragma once
#include "arrow.h"

// Whom it hits is dead, unless it is a boss.
class InstantKillArrow : public Arrow {
protected:
    void Strike(BaseUnit& victim) override;
};
