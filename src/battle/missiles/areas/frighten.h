#pragma once
#include "battle/missiles/base_bullet.h"

class BaseEnemy;

// Its victims walk back for a while.
class Frighten : public BaseBullet {
public:
    void SetData(const std::vector<BaseEnemy*>& victims, BaseUnit* shooter, float timeDelay, float time);

private:
    Routine IEFrighten(float delay, float time);
    void SetReverseMove(bool isReverse);
    std::vector<LifeRef<BaseEnemy>> m_victims;
};
