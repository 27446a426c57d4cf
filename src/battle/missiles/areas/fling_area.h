#pragma once
#include "battle/missiles/base_bullet.h"

// Kills the ground units that it touches and flings their bodies away. Immortal units are not affected.
class FlingArea : public BaseBullet {
public:
    void Init(int direction, float radius);  // direction: 1 to the right, -1 to the left

protected:
    void OnTouch(BaseUnit& unit) override;

private:
    int m_direction = 1;
};
