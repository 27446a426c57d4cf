#include "tweens.h"

#include "ui.h"

#include <algorithm>

Tween::Tween(Node& node, TweenProperty change, const float (&to)[4], float seconds)
    : m_node(&node), m_change(change), m_seconds(seconds) {
    std::copy_n(to, 4, m_to);
}

Tween& Tween::From(float x, float y, float z, float w) {
    if (m_change == TweenProperty::SCALE && y == 0) y = x;  // one number is enough for both directions
    m_from[0] = x, m_from[1] = y, m_from[2] = z, m_from[3] = w;
    m_hasFrom = true;
    Apply(0);  // the first update may follow only after this frame is drawn
    return *this;
}

Tween& Tween::After(const Tween& other) {
    return After(other.m_delay + other.m_seconds * float(std::max(other.m_repeatCount, 1)));
}

Tween& Tween::Repeat(int times, bool returns) {
    m_repeatCount = times;
    m_returns = returns;
    return *this;
}

namespace {

Tint* ColourOf(const Node& node) {
    for (Component* component : node.Components())
        if (Widget* widget = component->As<Widget>())
            if (Tint* colour = widget->Colour()) return colour;
    return nullptr;
}

void ReadValue(const Node& node, TweenProperty change, float (&value)[4]) {
    switch (change) {
        case TweenProperty::PLACE:
            value[0] = node.LocalPosition().x, value[1] = node.LocalPosition().y;
            break;
        case TweenProperty::SCALE:
            value[0] = node.LocalScale().x, value[1] = node.LocalScale().y;
            break;
        case TweenProperty::ANGLE:
            value[0] = node.LocalAngle();
            break;
        case TweenProperty::COLOUR:
            if (const Tint* colour = ColourOf(node))
                value[0] = colour->r, value[1] = colour->g, value[2] = colour->b, value[3] = colour->a;
            break;
        case TweenProperty::ALPHA:
            if (const Rect* rect = node.Get<Rect>()) value[0] = rect->alpha;
            else value[0] = 1;
            break;
        case TweenProperty::NUMBER:
            break;
    }
}

}  // namespace

void Tween::Apply(float progress) {
    const float eased = Ease(m_easing, progress);
    float now[4];
    for (int i = 0; i < 4; ++i) now[i] = m_from[i] + (m_to[i] - m_from[i]) * eased;
    Node& node = *m_node;
    switch (m_change) {
        case TweenProperty::PLACE:
            node.SetLocalPosition({now[0], now[1], node.LocalPosition().z});
            break;
        case TweenProperty::SCALE:
            node.SetLocalScale({now[0], now[1], 1});
            break;
        case TweenProperty::ANGLE:
            node.SetLocalAngle(now[0]);
            break;
        case TweenProperty::COLOUR:
            if (Tint* colour = ColourOf(node)) {
                const auto byte = [](float value) { return uint8_t(std::clamp(value + 0.5f, 0.0f, 255.0f)); };
                *colour = {byte(now[0]), byte(now[1]), byte(now[2]), byte(now[3])};
            }
            break;
        case TweenProperty::ALPHA:
            if (Rect* rect = node.Get<Rect>()) rect->alpha = std::clamp(now[0], 0.0f, 1.0f);
            break;
        case TweenProperty::NUMBER:
            m_setNumber(now[0]);
            break;
    }
}

bool Tween::Advance(float seconds) {
    m_time += seconds;
    const float time = m_time - m_delay;
    if (time < 0) return true;
    if (!m_begun && !m_hasFrom) ReadValue(*m_node, m_change, m_from);
    m_begun = true;
    float repetitions = m_seconds > 0 ? time / m_seconds : float(std::max(m_repeatCount, 1));
    const bool ended = m_repeatCount > 0 && repetitions >= float(m_repeatCount) - kTimeTolerance;
    if (ended) repetitions = float(m_repeatCount);
    const int repetition = ended ? m_repeatCount - 1 : int(repetitions);
    const float progress = repetitions - float(repetition);
    Apply(m_returns && repetition % 2 ? 1 - progress : progress);
    return !ended;
}

Tween& Tweens::Move(Node& node, Vec2 place, float seconds) {
    return Add({node, TweenProperty::PLACE, {place.x, place.y}, seconds});
}
Tween& Tweens::Scale(Node& node, float scale, float seconds) {
    return Add({node, TweenProperty::SCALE, {scale, scale}, seconds});
}
Tween& Tweens::Rotate(Node& node, float angle, float seconds) {
    return Add({node, TweenProperty::ANGLE, {angle}, seconds});
}
Tween& Tweens::Fade(Node& node, float alpha, float seconds) {
    return Add({node, TweenProperty::ALPHA, {alpha}, seconds});
}
Tween& Tweens::Colour(Node& node, Tint c, float seconds) {
    return Add({node, TweenProperty::COLOUR, {float(c.r), float(c.g), float(c.b), float(c.a)}, seconds});
}
Tween& Tweens::AnimateNumber(Node& owner, float from, float to, float seconds, const Delegate<float>& set) {
    Tween& tween = Add({owner, TweenProperty::NUMBER, {to}, seconds});
    tween.m_setNumber = set;
    return tween.From(from);
}

// Only clears the tween's object. Update, which may be running now, removes the tween afterwards.
template<class Test>
void Tweens::StopIf(const Test& test) {
    for (const auto& tween : m_all)
        if (test(*tween)) tween->m_node = {};
}
void Tweens::Stop(const Node& node) {
    StopIf([&](const Tween& tween) { return tween.m_node == const_cast<Node*>(&node); });
}
void Tweens::Stop(const Node& node, TweenProperty change) {
    StopIf([&](const Tween& tween) { return tween.m_change == change && tween.m_node == const_cast<Node*>(&node); });
}
bool Tweens::IsRunning(const Node& node) const {
    return std::ranges::any_of(m_all, [&](const auto& tween) { return tween->m_node == const_cast<Node*>(&node); });
}

void Tweens::Update() {
    const Clock& clock = World::Get().clock;
    for (size_t i = 0, count = m_all.size(); i < count; ++i) {  // tweens that callbacks add begin in the next frame
        Tween& tween = *m_all[i];
        bool isUnfinished = false;
        if (tween.m_node)
            RunGuarded("tween",
                       [&] { isUnfinished = tween.Advance(tween.m_isRealTime ? clock.realDelta : clock.delta); });
        if (!tween.m_node || isUnfinished) continue;
        const Delegate<> onDone = tween.m_onDone;
        tween.m_node = {};
        RunGuarded(onDone.Name(), onDone);
    }
    std::erase_if(m_all, [](const auto& tween) { return !tween->m_node; });
}
