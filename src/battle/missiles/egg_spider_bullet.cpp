#include "egg_spider_bullet.h"

REGISTER_COMPONENT(EggSpiderBullet)

void EggSpiderBullet::Init(float timeFly, const Vec3& positionEnd, const Delegate<const Vec3&>& onComplete) {
    m_onComplete = onComplete;
    Throw(positionEnd, timeFly);
    ShowPicture();
}

void EggSpiderBullet::OnLand() {
    LeavePicture();
    std::exchange(m_onComplete, {})(GetNode().Position());
    PushBulletToPool();
}
