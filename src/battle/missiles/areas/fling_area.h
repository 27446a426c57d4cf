#pragma once
#include "battle/missiles/base_bullet.h"

// Flings everybody on the ground away who is not immortal: nobody survives it.
class FlingArea : public BaseBullet {
public:
    void Init(int direction, float radius);  // 1: to the right, -1: to the left

protected:
    void OnTouch(BaseUnit& unit) override;

private:
    int m_direction = 1;
};
