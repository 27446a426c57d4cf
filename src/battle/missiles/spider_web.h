#pragma once
#include "base_bullet.h"

// A web on the ground that wraps units in a cocoon when they touch it.
class SpiderWeb : public BaseBullet {
public:
    void Init(float cocoonTime, const Vec3& position, bool isFacingRight);

protected:
    void OnTouch(BaseUnit& unit) override;

private:
    void StartCatching();
    float m_cocoonTime = 0;
};
