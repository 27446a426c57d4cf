#pragma once
#include "stun_effect.h"

// A stun by a beam from where its master stands. No other stun takes its place.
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
