#pragma once
#include "tweens.h"

// Named changes of an object and what is below it: how a screen appears and goes. They run in real time.
class TweenClips : public Component {
public:
    struct Step {
        Ref<Node> target;  // none: the object itself
        Change change = Change::PLACE;
        std::vector<float> from, to;  // without `from`: as it is
        float delay = 0, duration = 0.25f;
        Easing ease = Easing::OUT_QUAD;
        int repeat = 1;
        bool returns = false;
        RECORD_FIELDS(target, change, from, to, delay, duration, ease, repeat, returns)
    };
    struct Clip {
        std::string name;
        std::vector<Step> step;
        RECORD_FIELDS(name, step)
    };
    std::vector<Clip> clip;
    std::string playOnEnable;  // played each time the object is switched on
    FIELDS(Component, clip, playOnEnable)

    float Play(const std::string& name, const Delegate<>& onDone = {});  // its length
    void Sample(const std::string& name, float fraction);                // stands still at this part of it
    float Length(const std::string& name) const;
    void PlayClip(const std::string& name) { Play(name); }
    OPERATIONS(Component, PlayClip)

protected:
    void OnEnable() override;

private:
    const Clip* Find(const std::string& name) const;
    Tween MakeTween(const Step& step) const;
    static float EndOf(const Step& step) { return step.delay + step.duration * float(std::max(step.repeat, 1)); }
};
