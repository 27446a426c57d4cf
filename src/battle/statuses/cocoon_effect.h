#pragma once
#include "stun_effect.h"

// A stun in a cocoon, which hides the unit and bursts at the end.
class CocoonEffect : public StunEffect {
protected:
    void Apply() override;
    void Revert() override;
};
