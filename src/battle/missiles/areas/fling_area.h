#pragma once
#include "battle/missiles/base_bullet.h"

// Flings ground units away, which kills them unless they are immortal.
class FlingArea : public BaseBullet {
public:
    void Init(int direction, float radius);  // direction: 1 to the right, -1 to the left

protected:
    void OnTouch(BaseUnit& unit) override;

private:
    int m_direction = 1;
};
