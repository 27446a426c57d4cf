#pragma once
#include "easing.h"

#include <memory>

enum class Change { PLACE, SCALE, ANGLE, COLOUR, ALPHA, NUMBER };
ENUM_NAMES(Change, PLACE, SCALE, ANGLE, COLOUR, ALPHA, NUMBER)

struct Tint;

// A value of an object on its way. It ends with the object, also when that goes back to its pool.
class Tween {
public:
    Tween(Node& node, Change change, const float (&to)[4], float seconds);
    Tween& From(float x, float y = 0, float z = 0, float w = 0);  // else from what it is when the tween begins
    Tween& WithEasing(Easing easing) { return m_easing = easing, *this; }
    Tween& After(float seconds) { return m_delay = seconds, *this; }
    Tween& After(const Tween& other);                // a sequence; not for endless ones
    Tween& Repeat(int times, bool returns = false);  // in all; 0: for ever; `there`: and back, each counts as one
    Tween& InRealTime() { return m_isReal = true, *this; }
    template<auto Method, class T>
    Tween& Then(T* target) {
        return Then(Bind<Method>(target));
    }
    Tween& Then(const Delegate<>& onDone) { return m_onDone = onDone, *this; }
    bool Advance(float seconds);  // false when it has ended

private:
    friend class Tweens;
    void Apply(float progress);
    PooledRef<Node> m_node;
    Change m_change = Change::PLACE;
    float m_from[4] = {}, m_to[4] = {};
    float m_seconds = 0, m_delay = 0, m_time = 0;
    int m_repeatCount = 1;
    bool m_hasFrom = false, m_begun = false, m_isReal = false, m_returns = false;
    Easing m_easing = Easing::OUT_QUAD;
    Delegate<> m_onDone;
    Delegate<float> m_number;
};

// Tweens run in game time unless told otherwise, also for objects that are switched off for a while.
class Tweens {
public:
    Tween& Move(Node& node, Vec2 place, float seconds);
    Tween& Scale(Node& node, float scale, float seconds);
    Tween& Rotate(Node& node, float angle, float seconds);  // beyond 360 for several turns
    Tween& Colour(Node& node, Tint colour, float seconds);  // of its picture or text
    Tween& Fade(Node& node, float alpha, float seconds);    // with all below it
    Tween& AnimateNumber(Node& owner, float from, float to, float seconds, const Delegate<float>& set);
    Tween& Add(const Tween& tween) { return *m_all.emplace_back(std::make_unique<Tween>(tween)); }

    void Stop(const Node& node);  // all of this object, without their completion calls
    void Stop(const Node& node, Change change);
    bool IsRunning(const Node& node) const;
    void Update();

private:
    template<class Test>
    void StopIf(const Test& test);
    std::vector<std::unique_ptr<Tween>> m_all;
};
