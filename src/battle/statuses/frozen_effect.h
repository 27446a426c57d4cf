#pragma once
#include "stun_effect.h"

// A stun in ice. Units also look frozen, except towers.
class FrozenEffect : public StunEffect {
protected:
    void Apply() override;
    void Revert() override;
    void StartDuration(float time) override;

private:
    void BreakIce();
};
