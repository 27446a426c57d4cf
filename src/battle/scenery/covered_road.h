#pragma once
#include "battle/units/base_unit.h"

class BaseEnemy;

// The stretches of road under a roof or a hill. Enemies there cannot be detected, and detect no units themselves.
class CoveredRoad : public Component {
protected:
    void OnStart() override { InvokeRepeating<&CoveredRoad::UpdateHiddenEnemies>(0, 0.1f); }

private:
    void UpdateHiddenEnemies();
    std::vector<PooledRef<BaseEnemy>> m_inside;
};
