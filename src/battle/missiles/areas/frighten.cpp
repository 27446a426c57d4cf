#include "frighten.h"

#include "battle/enemies/base_enemy.h"

REGISTER_COMPONENT(Frighten)

void Frighten::SetData(const std::vector<BaseEnemy*>& victims, BaseUnit* by, float timeDelay, float time) {
    shooter = by;
    m_victims.assign(victims.begin(), victims.end());
    Start(IEFrighten(timeDelay, time));
}

Routine Frighten::IEFrighten(float delay, float time) {
    co_await Seconds(delay);
    SetReverseMove(true);
    co_await Seconds(time);
    SetReverseMove(false);
    PushBulletToPool();
}

void Frighten::SetReverseMove(bool isReverse) {
    for (BaseEnemy* victim : m_victims)
        if (victim) victim->SetReverseMove(isReverse);
}
