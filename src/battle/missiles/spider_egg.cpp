#include "spider_egg.h"

REGISTER_COMPONENT(SpiderEgg)

void SpiderEgg::Init(float timeFly, const Vec3& positionEnd, const Delegate<const Vec3&>& onComplete) {
    m_onComplete = onComplete;
    Throw(positionEnd, timeFly);
    ShowPicture();
}

void SpiderEgg::OnLand() {
    DetachPicture();
    std::exchange(m_onComplete, {})(GetNode().Position());
    ReturnToPool();
}
