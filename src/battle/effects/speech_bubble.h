#pragma once
#include "dialog_effect.h"
#include "picture/drawable.h"
#include "scene_writing.h"

// What DialogEffect shows: as large as its words need. It grows out of its tip.
class SpeechBubble : public Drawable {
public:
    std::string words;
    Tint color, letters;
    DIALOG_POSITION corner = DIALOG_POSITION::UP_LEFT;
    SpeechBubble() { layer = Layer::BARS; }
    void Speak() { m_age = 0; }

    Box Bounds() const override;
    void Draw(Painter& painter) override;

protected:
    void OnUpdate() override { m_age += World::Get().clock.realDelta; }

private:
    SceneWriting m_writing;
    float m_age = 0;
};
