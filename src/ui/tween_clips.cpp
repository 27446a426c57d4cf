#include "tween_clips.h"

#include "ui.h"

#include <algorithm>

REGISTER_COMPONENT(TweenClips)

const TweenClips::Clip* TweenClips::Find(const std::string& name) const {
    const auto found = std::ranges::find(clip, name, &Clip::name);
    return found == clip.end() ? nullptr : &*found;
}

float TweenClips::Length(const std::string& name) const {
    float length = 0;
    if (const Clip* found = Find(name))
        for (const Step& step : found->step) length = std::max(length, EndOf(step));
    return length;
}

Tween TweenClips::MakeTween(const Step& step) const {
    // If numbers are missing, the last one is repeated: one is enough for a scale.
    const auto value = [](const std::vector<float>& list, size_t i) {
        return list.empty() ? 0 : i < list.size() ? list[i] : list.back();
    };
    Node& node = step.target ? *step.target : GetNode();
    Tween tween(node, step.change, {value(step.to, 0), value(step.to, 1), value(step.to, 2), value(step.to, 3)},
                step.duration);
    if (!step.from.empty())
        tween.From(value(step.from, 0), value(step.from, 1), value(step.from, 2), value(step.from, 3));
    return tween.WithEasing(step.ease).Repeat(step.repeat, step.returns).InRealTime();
}

float TweenClips::Play(const std::string& name, const Delegate<>& onDone) {
    const Clip* found = Find(name);
    if (!found || found->step.empty()) {
        RunGuarded(onDone.Name(), onDone);
        return 0;
    }
    Tweens& tweens = Ui::Get().tweens;
    const float length = Length(name);
    for (const Step& step : found->step) tweens.Stop(step.target ? *step.target : GetNode(), step.change);
    bool hasCallback = false;
    for (const Step& step : found->step) {
        Tween& tween = tweens.Add(MakeTween(step).After(step.delay));
        if (hasCallback || EndOf(step) != length) continue;
        tween.Then(onDone);
        hasCallback = true;
    }
    Sample(name, 0);  // last, since each added step has just set its own `from`
    return length;
}

// Applies the steps in reverse order: if several change the same property, the first step decides how it begins.
void TweenClips::Sample(const std::string& name, float fraction) {
    const Clip* found = Find(name);
    const float time = fraction * Length(name);
    for (size_t i = found ? found->step.size() : 0; i-- > 0;) {
        const Step& step = found->step[i];
        if (time >= step.delay || !step.from.empty()) MakeTween(step).Advance(std::max(0.0f, time - step.delay));
    }
}

void TweenClips::OnEnable() {
    if (!playOnEnable.empty()) Play(playOnEnable);
}
