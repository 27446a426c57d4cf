#pragma once
#include "base_enemy.h"
#include "battle/missiles/base_bullet.h"

// Lets its victims flee for a while.
class Fear : public BaseBullet {
public:
    void Init(std::vector<PooledRef<BaseEnemy>> victims, float fleeTime, float delay = 0);
    void ReturnToPool() override;  // also ends the flight

private:
    void Begin() { SetFleeing(true); }
    void SetFleeing(bool shouldFlee);
    std::vector<PooledRef<BaseEnemy>> m_victims;
};
