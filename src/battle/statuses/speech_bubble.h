#pragma once
#include "dialog_effect.h"
#include "picture/drawable.h"
#include "ui/writing.h"

// What DialogEffect shows: as large as its words need. It grows out of its tip.
class SpeechBubble : public Drawable {
public:
    std::string words;
    Tint color, letters;
    DIALOG_POSITION corner = DIALOG_POSITION::UP_LEFT;
    SpeechBubble() { layer = Layer::BARS; }
    void Speak() { m_placedFor = m_age = 0; }

    Box Bounds() const override;
    void Draw(Painter& painter) override;

protected:
    void OnUpdate() override { m_age += World::Get().clock.realDelta; }

private:
    Writing m_writing;
    float m_placedFor = 0;  // pixels for a scene unit
    int m_fonts = -1;       // their version: letters are thrown away when the screen changes its size
    float m_age = 0;
};
