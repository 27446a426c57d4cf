#pragma once
#include "stun_effect.h"

// A stun with a beam from the caster's place. Other stuns cannot replace it.
class SoulBindEffect : public StunEffect {
public:
    SoulBindEffect() { priority = 1; }
    using StatusEffect::Init;
    void Init(const Vec3& startPoint, BaseUnit* unit);

protected:
    void Apply() override;

private:
    Vec3 m_start;
};
