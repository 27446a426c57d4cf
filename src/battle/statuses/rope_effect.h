#pragma once
#include "stun_effect.h"

// A stun that lasts only while the enemy who holds the rope can go on. Nobody else needs to hold it.
class RopeEffect : public StunEffect {
public:
    using StatusEffect::SetData;
    void SetData(float time, BaseUnit* unit, BaseUnit* holder);
    PooledRef<BaseUnit> ropeHolder;
    Event<RopeEffect*> onEnd;  // the rope ends, one way or another; cleared after each use

protected:
    void Apply() override;
    void Revert() override;
    void PoolReset() override;

private:
    void EndWithoutHolder();
};
