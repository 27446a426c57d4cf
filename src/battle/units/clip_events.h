#pragma once
#include "unit_animation.h"

// Returns the time until the last event of the unit's current clip, with which an attack or skill takes effect. 0 if
// there is none to come.
inline float SecondsUntilLastEvent(const UnitAnimation& figure) {
    const auto clip = std::ranges::find(figure.clip, figure.CurrentClip(), &Animator::Clip::name);
    if (clip == figure.clip.end() || clip->event.empty()) return 0;
    const Motion* motion = figure.CurrentMotion();
    const float length = clip->length > 0 ? clip->length : motion ? motion->length : 1;
    return std::max(clip->event.back().time - figure.ClipProgress() * length, 0.f);
}
