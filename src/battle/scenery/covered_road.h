#pragma once
#include "battle/units/base_unit.h"

class BaseEnemy;

// A stretch of road under a roof or a hill. Enemies in there are neither found nor find anybody.
class CoveredRoad : public Component {
public:
    float halfWidth = 0.6f;
    FIELDS(Component, halfWidth)
    std::vector<Vec2> points;

protected:
    void OnStart() override { InvokeRepeating<&CoveredRoad::Look>(0, 0.1f); }

private:
    void Look();
    bool Covers(Vec2 place) const;
    static void SetHidden(BaseEnemy& enemy, bool isHidden);
    std::vector<LifeRef<BaseEnemy>> m_inside;
};
