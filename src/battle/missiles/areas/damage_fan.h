#pragma once
#include "damage_area.h"

// Damages the units in a sector of a circle, and lists them for its caller.
class DamageFan : public DamageArea {
public:
    std::vector<PooledRef<BaseUnit>> victims;  // until the next Init

    // `angle`: the width of the sector in degrees, below 180. `direction`: its middle. Hits nobody before `delay`.
    void Init(float radius, float angle, Vec2 direction, DamageAreaConfig config, float delay = 0);

protected:
    void OnTouch(BaseUnit& unit) override;

private:
    void Open() { SetLayer(m_layer); }
    bool Covers(const BaseUnit& unit) const;
    Vec2 m_direction;
    float m_slope = 0;  // half the sector's width per unit of length
    int m_layer = 0;
};
