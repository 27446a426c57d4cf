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
    const std::string& tag = Animator::CurrentTag();
    return tag.empty() ? WithoutNumber(CurrentClip()) : tag;
}

void UnitAnimation::OnEnable() {
    Animator::OnEnable();
    attackSpeed = moveSpeed = speed = opacity = 1;  // may have changed in the unit's last life
    m_lastPosition = GetNode().Position();
}

void UnitAnimation::OnUpdate() {
    const Vec2 now = GetNode().Position();
    const float distance = (now - m_lastPosition).Length(), delta = World::Get().clock.delta;
    m_lastPosition = now;
    m_playbackRate = 1;
    if (CurrentClip().starts_with("attack")) m_playbackRate = attackSpeed;
    else if (const float groundSpeed = GroundSpeed(); groundSpeed <= 0)
        m_playbackRate = CurrentClip().starts_with("move") ? moveSpeed : 1;
    else if (delta > 0)
        m_playbackRate = std::min(distance / delta / groundSpeed, 3.f);  // limited for units that are moved by force
    Animator::OnUpdate();
}
