#pragma once
#include "arrow.h"

// A snowball that may also freeze its victim.
class SnowBall : public Arrow {
public:
    SoundChoice freezeSound;
    FIELDS(Arrow, freezeSound)
    void Init(float damage, bool freezes, float freezeTime, float flightTime, BaseUnit* shooter, BaseUnit* target);

protected:
    void Strike(BaseUnit& victim) override;

private:
    float m_freezeTime = 0;  // 0: does not freeze
};
