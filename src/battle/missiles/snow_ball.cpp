#include "snow_ball.h"

#include "base/sound/sound_manager.h"
#include "battle/statuses/afflict.h"

REGISTER_COMPONENT(SnowBall)

void SnowBall::Init(float amount, bool isFreeze, float freezeTime, float timeFly, BaseUnit* by, BaseUnit* at) {
    m_freezeTime = isFreeze ? freezeTime : 0;
    Arrow::Init(amount, timeFly, by, at);
}

void SnowBall::Strike(BaseUnit& victim) {
    Arrow::Strike(victim);
    if (m_freezeTime <= 0 || victim.isDead) return;
    Afflict::Freeze(victim, m_freezeTime);
    SoundManager::PlaySound("battle/ice_crack");
}
