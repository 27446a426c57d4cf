#pragma once
#include "picture/drawable.h"

// A gauge above a hero. It shows how many stacks a skill has collected, for example by kills.
class StackBar : public Drawable {
public:
    float maxStacks = 0;                    // the number of stacks that fills the gauge
    bool alwaysHasFullColour = false;       // also while the gauge is not full
    static constexpr float kWidth = 0.45f;  // scene units
    StackBar() { layer = Layer::BARS; }

    float Stacks() const { return m_stacks; }
    void SetStacks(float stacks);  // at once
    void AnimateTo(float stacks, float seconds = 0.25f);
    bool IsFull() const { return m_shownFill >= 1; }  // false while the last stack is still being animated

    Box Bounds() const override;
    void Draw(Painter& painter) override;

protected:
    void OnUpdate() override;

private:
    float m_stacks = 0;
    float m_shownFill = 0, m_targetFill = 0;  // 0 to 1
    float m_fillSpeed = 0;                    // of the animation, per second
};
