#include "arrow.h"

#include "base/sound/sound_manager.h"

REGISTER_COMPONENT(Arrow)

void Arrow::Init(float amount, float timeFly, BaseUnit* by, BaseUnit* at, const UnitCallback& onFlyFinish,
                 bool sticks) {
    if (!at) return ReturnToPool();
    damage = amount;
    shooter = by;
    target = at;
    m_onFlyFinish = onFlyFinish;
    m_sticks = sticks;
    StartFlight(PredictHitPoint(*at, timeFly), timeFly, at->effectPoint.y);
}

void Arrow::Init(float timeFly, const Vec3& position) {
    m_onFlyFinish = {};
    m_sticks = true;
    StartFlight(position, timeFly, 0);
}

void Arrow::StartFlight(const Vec3& aim, float timeFly, float height) {
    m_targetHeight = height;
    Throw(aim, timeFly);
    ShowPicture(1, Velocity());
}

void Arrow::OnFly() {
    constexpr float kHarmless = 0.5f;
    if (target && !target->isDead && (Progress() >= kHarmless || m_targetHeight <= 0) && Hits(*target)) Finish(target);
}

void Arrow::OnLand() {
    if (target && !target->isDead && Hits(*target)) return Finish(target);
    if (const float height = std::exchange(m_targetHeight, 0);
        height > 0) {  // nobody there: on, into the ground behind him
        constexpr float kLeastFall = 2.5f;
        const float seconds = height / std::max(-Velocity().y, kLeastFall);
        return Throw(GetNode().Position() + Vec3(Velocity().x * seconds, -height), seconds);
    }
    if (m_sticks) {
        if (Effect* picture = Picture()) picture->layer = Layer::UNITS;  // people stand in front of it
        DetachPicture();
    }
    Finish(nullptr);
}

void Arrow::Finish(BaseUnit* victim) {
    const UnitCallback told = std::exchange(m_onFlyFinish, {});
    if (victim) {
        SoundManager::PlaySound(hitSound);
        Strike(*victim);
        ShowHit(*victim);
    }
    told(victim);
    ReturnToPool();
}
