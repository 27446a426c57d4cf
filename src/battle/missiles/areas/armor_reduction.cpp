#include "armor_reduction.h"

REGISTER_COMPONENT(ArmorReduction)

void ArmorReduction::SetData(float armor, float resistance, const std::vector<PooledRef<BaseUnit>>& victims,
                             float duration, float delay) {
    m_victims = victims;
    std::erase_if(m_victims, [](BaseUnit* victim) { return !victim || victim->isDead; });
    Start(Reducing(armor, resistance, duration, delay));
}

Routine ArmorReduction::Reducing(float armor, float resistance, float duration, float delay) {
    if (delay > 0) co_await Seconds(delay);
    SetReduction(-armor, -resistance);
    co_await Seconds(duration);
    ReturnToPool();
}

void ArmorReduction::ReturnToPool() {
    SetReduction(0, 0);  // the fall of a boss ends all missiles early
    BaseBullet::ReturnToPool();
}

void ArmorReduction::SetReduction(float armor, float resistance) {
    for (BaseUnit* victim : m_victims) {
        if (!victim) continue;
        victim->armor.Add(this, armor);
        victim->resistance.Add(this, resistance);
    }
}
