#pragma once
#include "battle/units/status_effect.h"

// Gives armor and resistance to the units that are in the circle when it appears. They keep the bonus when they leave
// the circle. When the bonus ends, their armor and resistance do not fall below the base, even if debuffs have lowered
// them meanwhile.
class ArmorCircle : public BattleEffect {
public:
    void SetBuff(float time, float radius, float armor, float resistance, int layer, const Vec3& position);
    using BattleEffect::Init;
    void Init() override;
    void ReturnToPool() override;  // also removes the bonus from all units
    Event<> onEnd;                 // handlers are removed before each new use

protected:
    void PoolReset() override { onEnd.Clear(); }

private:
    float m_radius = 0, m_armor = 0, m_resistance = 0;
    int m_layer = 0;
    std::vector<PooledRef<StatusEffect>> m_armorEffects;
};
