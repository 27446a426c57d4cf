#include "unit_animation.h"

REGISTER_COMPONENT(UnitAnimation)

static std::string_view WithoutNumber(std::string_view name) {
    return name.substr(0, name.find_last_not_of("0123456789") + 1);
}

void UnitAnimation::SetTrigger(const std::string& name) {
    if (!HasClip(name) && (name == "idle0" || name == "move0" || name == "attack0" || name == "die0"))
        return SetTrigger(std::string(WithoutNumber(name)));
    if (name.starts_with("idle")) QueueLoop(name);
    else Play(name);
}

std::string_view UnitAnimation::CurrentTag() const {
    const std::string& own = Animator::CurrentTag();
    return own.empty() ? WithoutNumber(CurrentClip()) : own;
}

void UnitAnimation::OnEnable() {
    Animator::OnEnable();
    attackSpeed = moveSpeed = speed = opacity = 1;  // whatever its last life has left
    m_lastPosition = GetNode().Position();
}

void UnitAnimation::OnUpdate() {
    const Vec2 now = GetNode().Position();
    const float way = (now - m_lastPosition).Length(), delta = World::Get().clock.delta;
    m_lastPosition = now;
    m_pace = 1;
    if (CurrentClip().starts_with("attack")) m_pace = attackSpeed;
    else if (const float stride = GroundSpeed(); stride <= 0)
        m_pace = CurrentClip().starts_with("move") ? moveSpeed : 1;
    else if (delta > 0) m_pace = std::min(way / delta / stride, 3.f);  // one that is carried off does not run
    Animator::OnUpdate();
}
