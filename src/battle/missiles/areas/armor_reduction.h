#pragma once
#include "battle/missiles/base_bullet.h"

// Reduces the armor and resistance of its victims for a while.
class ArmorReduction : public BaseBullet {
public:
    void SetData(float armor, float resistance, const std::vector<PooledRef<BaseUnit>>& victims, float duration);

private:
    Routine Reducing(float armor, float resistance, float duration);
    void SetReduction(float armor, float resistance);
    std::vector<PooledRef<BaseUnit>> m_victims;
};
