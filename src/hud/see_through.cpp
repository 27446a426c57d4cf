#include "base/layer_constants.h"
#include "picture/camera.h"

// Lets buttons fade while enemies walk behind them.
class SeeThrough : public Component {
public:
    std::vector<Ref<Node>> buttons;
    float alpha = 0.45f;
    FIELDS(Component, buttons, alpha)

protected:
    void OnUpdate() override {
        constexpr float kInterval = 0.2f, kTime = 0.25f;
        m_isFaded.resize(buttons.size());
        if ((m_wait -= World::Get().clock.realDelta) > 0 || !Camera::Main()) return;
        m_wait = kInterval;
        for (size_t i = 0; i < buttons.size(); ++i) {
            if (!buttons[i]->IsActive()) continue;
            const bool isFaded = HidesSomebody(*buttons[i]);
            if (isFaded == m_isFaded[i]) continue;
            m_isFaded[i] = isFaded;
            Ui::Get().tweens.Fade(*buttons[i], isFaded ? alpha : 1, kTime).InRealTime();
        }
    }

private:
    static bool HidesSomebody(const Node& button) {
        const Camera& camera = *Camera::Main();
        const Frame frame = Layout::FrameOf(button);
        const float pixels = std::max(frame.Size().x, frame.Size().y) / 2 * Ui::Get().Scale();
        constexpr float kFeet = 0.3f;  // a figure stands above its place
        const Vec2 place = camera.ToScene(frame.Middle()) - Vec2{0, kFeet};
        return !World::Get()
                    .physics.Within(place, pixels / (camera.pixelsPerUnit * camera.Zoom()), 1u << LayerConstants::ENEMY)
                    .empty();
    }
    std::vector<bool> m_isFaded;
    float m_wait = 0;
};
REGISTER_COMPONENT(SeeThrough)
