#pragma once
#include "battle/units/base_unit.h"

class BaseEnemy;

// The map's stretches of road under a roof or a hill. Enemies in there are neither found nor find anybody.
class CoveredRoad : public Component {
protected:
    void OnStart() override { InvokeRepeating<&CoveredRoad::UpdateHiddenEnemies>(0, 0.1f); }

private:
    void UpdateHiddenEnemies();
    std::vector<PooledRef<BaseEnemy>> m_inside;
};
