#include "easing.h"

namespace {

constexpr float kPi = 3.14159265f;

float Bounce(float t) {
    constexpr float kStrength = 7.5625f, kSegment = 1 / 2.75f;
    if (t < kSegment) return kStrength * t * t;
    const float middle = t < 2 * kSegment ? 1.5f : t < 2.5f * kSegment ? 2.25f : 2.625f;
    const float lowest = t < 2 * kSegment ? 0.75f : t < 2.5f * kSegment ? 0.9375f : 0.984375f;
    t -= middle * kSegment;
    return kStrength * t * t + lowest;
}

float EaseIn(Easing easing, float t) {
    switch (easing) {
        case Easing::IN_SINE:
            return 1 - std::cos(t * kPi / 2);
        case Easing::IN_QUAD:
            return t * t;
        case Easing::IN_CUBIC:
            return t * t * t;
        case Easing::IN_BACK:
            return t * t * (2.70158f * t - 1.70158f);
        case Easing::IN_ELASTIC:
            return t <= 0 || t >= 1 ? t : -std::exp2(10 * t - 10) * std::sin((t * 10 - 10.75f) * 2 * kPi / 3);
        default:
            return t;
    }
}

}  // namespace

float Ease(Easing easing, float t) {
    const auto out = [&](Easing in) { return 1 - EaseIn(in, 1 - t); };
    const auto inOut = [&](Easing in) { return t < 0.5f ? EaseIn(in, 2 * t) / 2 : 1 - EaseIn(in, 2 - 2 * t) / 2; };
    switch (easing) {
        case Easing::OUT_SINE:
            return out(Easing::IN_SINE);
        case Easing::IN_OUT_SINE:
            return inOut(Easing::IN_SINE);
        case Easing::OUT_QUAD:
            return out(Easing::IN_QUAD);
        case Easing::IN_OUT_QUAD:
            return inOut(Easing::IN_QUAD);
        case Easing::OUT_CUBIC:
            return out(Easing::IN_CUBIC);
        case Easing::IN_OUT_CUBIC:
            return inOut(Easing::IN_CUBIC);
        case Easing::OUT_BACK:
            return out(Easing::IN_BACK);
        case Easing::OUT_ELASTIC:
            return out(Easing::IN_ELASTIC);
        case Easing::OUT_BOUNCE:
            return Bounce(t);
        case Easing::PUNCH:
            return std::sin(t * 5 * kPi) * (1 - t) * (1 - t);
        default:
            return EaseIn(easing, t);
    }
}
