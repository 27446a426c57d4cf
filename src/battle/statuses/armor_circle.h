#pragma once
#include "battle/units/status_effect.h"

// Gives armor and resistance to the units that are in the circle when it appears, also after they leave it. When the
// bonus ends, a unit keeps at least its base values, even if other effects have lowered them meanwhile.
class ArmorCircle : public BaseEffect {
public:
    void SetBuff(float time, float radius, float armor, float resistance, int layer, const Vec3& position);
    using BaseEffect::Init;
    void Init() override;
    void ReturnToPool() override;  // also removes the bonus from all units

private:
    float m_radius = 0, m_armor = 0, m_resistance = 0;
    int m_layer = 0;
    std::vector<PooledRef<StatusEffect>> m_armorEffects;
};
