#include "arrow.h"

REGISTER_COMPONENT(Arrow)

void Arrow::Init(float amount, float timeFly, BaseUnit* by, BaseUnit* at, const UnitCallback& onFlyFinish,
                 bool sticks) {
    if (!at) return PushBulletToPool();
    damage = amount;
    shooter = by;
    target = at;
    m_onFlyFinish = onFlyFinish;
    m_sticks = sticks;
    Throw(AimAt(*at, timeFly), timeFly);
    ShowPicture();
}

void Arrow::Init(float timeFly, const Vec3& position) {
    m_onFlyFinish = {};
    m_sticks = true;
    Throw(position, timeFly);
    ShowPicture();
}

void Arrow::OnFly() {
    constexpr float kHarmless = 0.5f;
    if (target && !target->isDead && Progress() >= kHarmless && Meets(*target)) Finish(target);
}

void Arrow::OnLand() {
    if (target && !target->isDead && Meets(*target)) return Finish(target);
    if (m_sticks) LeavePicture();
    Finish(nullptr);
}

void Arrow::Finish(BaseUnit* victim) {
    const UnitCallback told = std::exchange(m_onFlyFinish, {});
    if (victim) {
        Strike(*victim);
        ShowHit(victim->EffectPoint());
    }
    told(victim);
    PushBulletToPool();
}
