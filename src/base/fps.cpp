#include "fps.h"

#include "ui/text.h"

#include <cstdio>

REGISTER_COMPONENT(FPS)

void FPS::Show(bool isShown) {
    if (s_instance) s_instance->GetNode().SetActive(isShown);
    else if (const Node* original = isShown ? World::Get().templates.Get("FPS") : nullptr)
        Instantiate(*original, nullptr);
}

void FPS::OnUpdate() {
    const float delta = World::Get().clock.realDelta;
    m_smoothedDelta += (delta - m_smoothedDelta) * 0.1f;
    m_time += delta;
    ++m_frames;
    if (m_time < 0.5f) return;
    char text[64];
    std::snprintf(text, sizeof text, "%.1f ms (%.0f fps)", double(m_smoothedDelta * 1000),
                  double(float(m_frames) / m_time));
    if (Text* label = Get<Text>()) label->SetPlainText(text);
    m_time = 0;
    m_frames = 0;
}
