#pragma once
#include "stun_effect.h"

// A stun by a rope. If an enemy holds the rope, the stun ends early when this enemy dies or is stunned or silenced.
class RopeEffect : public StunEffect {
public:
    using StatusEffect::SetData;
    void SetData(BaseUnit* unit, float time, BaseUnit* holder);
    PooledRef<BaseUnit> ropeHolder;
    Event<RopeEffect*> onEnd;  // whatever has ended the rope; handlers are removed before each new use

protected:
    void Apply() override;
    void Revert() override;
    void PoolReset() override;

private:
    void EndWithoutHolder();
};
