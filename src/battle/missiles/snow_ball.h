#pragma once
#include "arrow.h"

// Some freeze whom they hit.
class SnowBall : public Arrow {
public:
    void Init(float damage, bool freezes, float freezeTime, float flightTime, BaseUnit* shooter, BaseUnit* target);

protected:
    void Strike(BaseUnit& victim) override;

private:
    float m_freezeTime = 0;  // 0: it only hurts
};
