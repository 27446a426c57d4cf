#pragma once
#include "picture/drawable.h"

// The gauge over a hero that the hero's skills fill.
class StackBar : public Drawable {
public:
    float maxStack = 0;
    bool canStack = true;
    bool isFullColor = false;  // uses the colour of a full gauge at any level
    float fillTime = 0.25f;    // seconds to animate a change
    float width = 0.45f;       // scene units
    StackBar() { layer = Layer::BARS; }
    FIELDS(Drawable, maxStack, canStack, fillTime, width)

    void SetStack(float stack);          // without animation
    void IncrementStack(float offset);   // animated; does nothing unless canStack
    void SetFillAmount(float fraction);  // 0 to 1
    void SetCanStack(bool isCan) { canStack = isCan; }
    void SetMaxStack(float stack) { maxStack = stack; }
    float FillAmount() const { return m_targetFill; }
    bool IsFull() const { return m_shownFill >= 1; }

    Box Bounds() const override;
    void Draw(Painter& painter) override;

protected:
    void OnUpdate() override;

private:
    float StackFraction() const { return maxStack > 0 ? m_stack / maxStack : 0; }
    float m_stack = 0, m_shownFill = 0, m_targetFill = 0, m_fillSpeed = 0;
};
