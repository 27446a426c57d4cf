#pragma once
#include "battle/effects/base_effect.h"

// A circle that cleanses everybody in it, and keeps debuffs off them for a while.
class CleansingCircle : public BaseEffect {
public:
    // `layer`: of a trigger that would see them. `effectId`: what is shown on each of them meanwhile.
    void SetCleansing(float time, float region, int layer, const Vec3& position, int effectId);
    using BaseEffect::Init;
    void Init() override;

private:
    float m_time = 0, m_radius = 0;
    int m_layer = 0, m_effectId = 0;
};
