#pragma once
#include "battle/effects/base_effect.h"

// Removes the debuffs of all units in a circle, and protects these units from new ones for a while.
class CleansingCircle : public BaseEffect {
public:
    // `layer`: of a trigger that detects the units. `effectId`: of the CleanseEffect that each unit gets.
    void SetCleansing(float time, float radius, int layer, const Vec3& position, int effectId);
    using BaseEffect::Init;
    void Init() override;

private:
    float m_time = 0, m_radius = 0;
    int m_layer = 0, m_effectId = 0;
};
