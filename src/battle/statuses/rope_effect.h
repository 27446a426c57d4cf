#pragma once
#include "stun_effect.h"

// A stun that ends early if the enemy that holds the rope dies or is stunned or silenced. Holders on the player's side
// are not checked.
class RopeEffect : public StunEffect {
public:
    using StatusEffect::SetData;
    void SetData(BaseUnit* unit, float time, BaseUnit* holder);
    PooledRef<BaseUnit> ropeHolder;
    Event<RopeEffect*> onEnd;  // however the rope ends; cleared after each use

protected:
    void Apply() override;
    void Revert() override;
    void PoolReset() override;

private:
    void EndWithoutHolder();
};
