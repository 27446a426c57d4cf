#pragma once
#include "units/base_unit.h"

// The picture of a unit that is flung off the map, while the unit itself lies there unseen.
class FlyAwayEffect : public Component {
public:
    static void Fling(BaseUnit& unit, int direction);  // 1: to the right, -1: to the left

protected:
    void OnUpdate() override;

private:
    float m_spin = 0, m_age = 0;
};
