#include "arrow.h"

REGISTER_COMPONENT(Arrow)

void Arrow::Init(float newDamage, float flightTime, BaseUnit* attacker, BaseUnit* victim,
                 const UnitCallback& onFlightEnd, bool sticks) {
    if (!victim) return ReturnToPool();
    damage = newDamage;
    shooter = attacker;
    target = victim;
    m_onFlightEnd = onFlightEnd;
    m_sticks = sticks;
    StartFlight(PredictHitPoint(*victim, flightTime), flightTime, victim->effectPoint.y);
}

void Arrow::Init(float flightTime, const Vec3& position) {
    m_onFlightEnd = {};
    m_sticks = true;
    StartFlight(position, flightTime, 0);
}

void Arrow::StartFlight(const Vec3& aim, float flightTime, float height) {
    m_targetHeight = height;
    Throw(aim, flightTime);
    ShowPicture(1, Velocity());
}

void Arrow::OnFly() {
    constexpr float kFirstHitProgress = 0.5f;
    if (target && !target->isDead && (Progress() >= kFirstHitProgress || m_targetHeight <= 0) && Hits(*target))
        Finish(target);
}

void Arrow::OnLand() {
    if (target && !target->isDead && Hits(*target)) return Finish(target);
    if (m_targetHeight > 0) {  // missed: fly on into the ground behind the target
        constexpr float kMinFallSpeed = 2.5f;
        const float height = std::exchange(m_targetHeight, 0);
        const float seconds = height / std::max(-Velocity().y, kMinFallSpeed);
        return Throw(GetNode().Position() + Vec3(Velocity().x * seconds, -height), seconds);
    }
    if (m_sticks) DetachPicture();
    else ShowHit(GetNode().Position());
    Finish(nullptr);
}

void Arrow::Finish(BaseUnit* victim) {
    const UnitCallback callback = std::exchange(m_onFlightEnd, {});
    if (victim) {
        Strike(*victim);
        ShowHit(*victim);
    }
    callback(victim);
    ReturnToPool();
}
