#pragma once
#include "battle/units/status.h"

// More armor and resistance for those who stand in the circle when it comes, wherever they go. They end with at least
// what is their own, even if somebody has weakened them meanwhile.
class CircleBuff : public BaseEffect {
public:
    void SetBuff(float time, float region, float armor, float resistance, int layer, const Vec3& position);
    using BaseEffect::Init;
    void Init() override;
    void PushEffect() override;  // also before its time

private:
    float m_region = 0, m_armor = 0, m_resistance = 0;
    int m_layer = 0;
    std::vector<LifeRef<Status>> m_guards;
};
