#pragma once
#include "touch.h"

// What the player tapped last. Something else may lie there now: the next button, another panel, or what was below one
// that is gone. Until he can have seen that, a tap there does not mean it; nor does one elsewhere mean a button that
// has only come with that tap, as on another tab, or one in a list that he has just thrown.
class LastTap {
public:
    static constexpr double kLook = 0.7;     // seconds until he has seen what came under his finger
    static constexpr double kGlance = 0.25;  // and elsewhere, where he looks already: nobody is faster

    static void Hear(const Touch& touch, const Touchable* on);  // a tap, or a drag that ends; none: the scene
    static void Renew();  // what he has just tapped would do something new now, though it looks the same
    static void HasCome(const Touchable& button);  // by itself, perhaps under a finger that is on its way
    static void Forget();
    static bool Means(const Touch& touch, const Touchable* target);
    static bool Means(Vec2 pixel);  // what lies there now
};
