#pragma once
#include "easing.h"

#include <memory>

enum class TweenProperty { PLACE, SCALE, ANGLE, COLOUR, ALPHA, NUMBER };
ENUM_NAMES(TweenProperty, PLACE, SCALE, ANGLE, COLOUR, ALPHA, NUMBER)

struct Tint;

// Animates one property of an object. It ends when the object is destroyed or returns to its pool.
class Tween {
public:
    Tween(Node& node, TweenProperty change, const float (&to)[4], float seconds);
    // Sets this value at once, even if the tween has a delay. Without a call, the tween begins at the current value.
    Tween& From(float x, float y = 0, float z = 0, float w = 0);
    Tween& WithEasing(Easing easing) { return m_easing = easing, *this; }
    Tween& After(float seconds) { return m_delay = seconds, *this; }
    Tween& After(const Tween& other);  // starts when `other` ends, which must not repeat for ever
    // Plays it `times` times, or for ever if 0. With `returns`, every second time runs backwards.
    Tween& Repeat(int times, bool returns = false);
    Tween& InRealTime() { return m_isRealTime = true, *this; }
    template<auto Method, class T>
    Tween& Then(T* target) {
        return Then(Bind<Method>(target));
    }
    Tween& Then(const Delegate<>& onDone) { return m_onDone = onDone, *this; }
    bool Advance(float seconds);  // returns false at the end

private:
    friend class Tweens;
    void Apply(float progress);
    PooledRef<Node> m_node;
    TweenProperty m_change = TweenProperty::PLACE;
    float m_from[4] = {}, m_to[4] = {};
    float m_seconds = 0, m_delay = 0, m_time = 0;
    int m_repeatCount = 1;
    bool m_hasFrom = false, m_begun = false, m_isRealTime = false, m_returns = false;
    Easing m_easing = Easing::OUT_QUAD;
    Delegate<> m_onDone;
    Delegate<float> m_setNumber;
};

// All running tweens. They use game time unless set to InRealTime, and also run while their object is disabled.
class Tweens {
public:
    Tween& Move(Node& node, Vec2 place, float seconds);
    Tween& Scale(Node& node, float scale, float seconds);
    Tween& Rotate(Node& node, float angle, float seconds);  // in degrees; more than 360 for several turns
    Tween& Colour(Node& node, Tint colour, float seconds);  // of its Image or Text
    Tween& Fade(Node& node, float alpha, float seconds);    // with all its children
    Tween& AnimateNumber(Node& owner, float from, float to, float seconds, const Delegate<float>& set);
    Tween& Add(const Tween& tween) { return *m_all.emplace_back(std::make_unique<Tween>(tween)); }

    void Stop(const Node& node);  // without calling onDone
    void Stop(const Node& node, TweenProperty change);
    bool IsRunning(const Node& node) const;
    void Update();

private:
    template<class Test>
    void StopIf(const Test& test);
    std::vector<std::unique_ptr<Tween>> m_all;
};
