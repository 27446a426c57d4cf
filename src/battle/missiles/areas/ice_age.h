#pragma once
#include "battle/missiles/base_bullet.h"

// A growing circle of cold that damages and freezes the units it reaches. Towers freeze, too, but take no damage.
class IceAge : public BaseBullet {
public:
    void Init(float damage, float freezeTime, float radius);

protected:
    void OnTouch(BaseUnit& unit) override;

private:
    Routine GrowingTo(float radius);
    float m_freezeTime = 0;
};
