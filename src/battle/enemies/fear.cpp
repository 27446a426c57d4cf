#include "fear.h"

REGISTER_COMPONENT(Fear)

void Fear::Init(std::vector<PooledRef<BaseEnemy>> victims, float fleeTime, float delay) {
    m_victims = std::move(victims);
    Invoke<&Fear::Begin>(delay);
    Invoke<&Fear::ReturnToPool>(delay + fleeTime);
}

void Fear::ReturnToPool() {
    SetFleeing(false);
    m_victims.clear();
    BaseBullet::ReturnToPool();
}

void Fear::SetFleeing(bool shouldFlee) {
    for (BaseEnemy* victim : m_victims)
        if (victim && !victim->isDead) victim->SetFleeing(shouldFlee);
}
