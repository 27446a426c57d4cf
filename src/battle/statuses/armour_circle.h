#pragma once
#include "battle/units/status_effect.h"

// More armor and resistance for those who stand in the circle when it comes, wherever they go. They end with at least
// what is their own, even if somebody has weakened them meanwhile.
class ArmourCircle : public BaseEffect {
public:
    void SetBuff(float time, float region, float armor, float resistance, int layer, const Vec3& position);
    using BaseEffect::Init;
    void Init() override;
    void ReturnToPool() override;  // also before its time

private:
    float m_radius = 0, m_armor = 0, m_resistance = 0;
    int m_layer = 0;
    std::vector<PooledRef<StatusEffect>> m_armourEffects;
};
