#pragma once
#include "tweens.h"

// Named animations of an object and its children, such as how a screen opens and closes. They run in real time.
class TweenClips : public Component {
public:
    struct Step {
        Ref<Node> target;  // by default the object itself
        TweenProperty change = TweenProperty::PLACE;
        std::vector<float> from, to;  // without `from` it starts at the current value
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
    std::string playOnEnable;  // the clip that plays each time the object is enabled
    FIELDS(Component, clip, playOnEnable)

    float Play(const std::string& name, const Delegate<>& onDone = {});  // returns its length in seconds
    void Sample(const std::string& name, float fraction);  // shows the clip at this point, without playing it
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
