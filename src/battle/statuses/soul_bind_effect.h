#pragma once
#include "stun_effect.h"

// A stun by a beam from where its master stands. No other stun takes its place.
class SoulBindEffect : public StunEffect {
public:
    SoulBindEffect() { priority = 1; }
    using Status::Init;
    void Init(const Vec3& startPoint, BaseUnit* unit);
    Event<BaseUnit*> onFreed;  // before its time: healed, or fallen. Cleared after each use

protected:
    void Apply() override;
    void Undo() override;
    void PoolReset() override;

private:
    Vec3 m_start;
    double m_until = 0;  // by the game's clock
};
