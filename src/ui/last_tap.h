#pragma once
#include "touch.h"

// What the player tapped last. Something else may lie there now: the next button, another panel, or what was below one
// that is gone. Until he can have seen that, a tap there does not mean it.
class LastTap {
public:
    static constexpr double kLook = 0.7;  // seconds until he has seen what came under his finger

    static void Hear(const Touch& tap, const Touchable* on);  // none: the scene
    static void Renew();  // what he has just tapped would do something new now, though it looks the same
    static void Forget();
    static bool Means(const Touch& touch, const Touchable* target);
    static bool Means(Vec2 pixel);  // what lies there now
};
