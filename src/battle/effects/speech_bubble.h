#pragma once
#include "dialog_effect.h"
#include "picture/drawable.h"
#include "scene_text_layout.h"

// The picture of a DialogEffect. It fits its text and grows out of its tip.
class SpeechBubble : public Drawable {
public:
    std::string text;
    Tint color, textColor;
    DIALOG_POSITION corner = DIALOG_POSITION::UP_LEFT;
    SpeechBubble() { layer = Layer::BARS; }
    void RestartGrowth() { m_age = 0; }

    Box Bounds() const override;
    void Draw(Painter& painter) override;

protected:
    void OnUpdate() override { m_age += World::Get().clock.realDelta; }

private:
    SceneTextLayout m_layout;
    float m_age = 0;
};
