#include "spider_egg.h"

REGISTER_COMPONENT(SpiderEgg)

void SpiderEgg::Init(float flightTime, const Vec3& destination, const Delegate<const Vec3&>& onComplete) {
    m_onComplete = onComplete;
    Throw(destination, flightTime);
    ShowPicture();
}

void SpiderEgg::OnLand() {
    DetachPicture();
    std::exchange(m_onComplete, {})(GetNode().Position());
    ReturnToPool();
}
