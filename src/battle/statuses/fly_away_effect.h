#pragma once
#include "battle/effects/battle_effect.h"

class BaseUnit;

// Throws a copy of a unit's figure off the road, spinning.
class FlyAwayEffect : public BattleEffect {
public:
    float minX = 2, maxX = 4, minY = 5, maxY = 7;  // scene units a second
    float spin = 540;                              // degrees a second
    FIELDS(BattleEffect, minX, maxX, minY, maxY, spin)
    using BattleEffect::Init;
    void Init(int direction, const BaseUnit& unit);  // 1: to the right, -1: to the left

private:
    void OnUpdate() override;
    float m_angularSpeed = 0;
};
