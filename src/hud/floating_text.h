#pragma once
#include "battle/effects/scene_text_layout.h"
#include "picture/drawable.h"

// A short text that rises over the battle and fades. Instances are pooled.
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
    SceneTextLayout m_textLayout;
    static inline std::vector<Ref<FloatingText>> s_pool;
};
