#pragma once
#include "battle/missiles/base_bullet.h"

// Takes armor and resistance from its victims for a while.
class ReduceArmorResistance : public BaseBullet {
public:
    void SetData(float armor, float resistance, const std::vector<LifeRef<BaseUnit>>& victims, float time,
                 float timeDelay = 0);

private:
    Routine Reducing(float armor, float resistance, float time, float delay);
    void Change(float armor, float resistance);
    std::vector<LifeRef<BaseUnit>> m_victims;
};
