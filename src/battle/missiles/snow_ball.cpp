#include "snow_ball.h"

#include "battle/statuses/afflict.h"

REGISTER_COMPONENT(SnowBall)

void SnowBall::Init(float newDamage, bool freezes, float freezeTime, float flightTime, BaseUnit* attacker,
                    BaseUnit* victim) {
    m_freezeTime = freezes ? freezeTime : 0;
    Arrow::Init(newDamage, flightTime, attacker, victim, {}, false);
}

void SnowBall::Strike(BaseUnit& victim) {
    Arrow::Strike(victim);
    if (m_freezeTime <= 0 || victim.isDead) return;
    Afflict::Freeze(victim, m_freezeTime);
    freezeSound.Play();
}
