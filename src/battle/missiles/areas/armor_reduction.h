#pragma once
#include "battle/missiles/base_bullet.h"

// Reduces the armor and resistance of its victims for a while, after a delay if there is one.
class ArmorReduction : public BaseBullet {
public:
    void SetData(float armor, float resistance, const std::vector<PooledRef<BaseUnit>>& victims, float duration,
                 float delay = 0);
    void ReturnToPool() override;

private:
    Routine Reducing(float armor, float resistance, float duration, float delay);
    void SetReduction(float armor, float resistance);
    std::vector<PooledRef<BaseUnit>> m_victims;
};
