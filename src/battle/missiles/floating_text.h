#pragma once
#include "picture/drawable.h"
#include "ui/writing.h"

// A few words that rise over the battle and fade.
class FloatingText : public Drawable {
public:
    static void Show(const std::string& words, Vec2 place, Tint color);

    FloatingText() { layer = Layer::BARS; }
    Box Bounds() const override;
    void Draw(Painter& painter) override;

protected:
    void OnUpdate() override;

private:
    std::string m_words;
    Tint m_color;
    float m_age = 0;
    Writing m_writing;
    float m_placedFor = 0;  // pixels for a scene unit
    int m_fonts = -1;       // their version: letters are thrown away when the screen changes its size
    static inline std::vector<Ref<FloatingText>> s_pool;
};
