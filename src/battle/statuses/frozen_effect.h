#pragma once
#include "stun_effect.h"

// A stun in ice. Towers keep their colours behind it.
class FrozenEffect : public StunEffect {
protected:
    void Apply() override;
    void Revert() override;
};
