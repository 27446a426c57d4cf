#include "base/layer_constants.h"
#include "picture/animator.h"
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
        constexpr float kTallest = 3;  // scene units; a figure stands above its place
        const Camera& camera = *Camera::Main();
        const Frame frame = Layout::FrameOf(button);
        const Vec2 low = camera.ToScene(frame.ToScreen(frame.low)), high = camera.ToScene(frame.ToScreen(frame.high));
        const Vec2 middle = (low + high) * 0.5f;
        for (const Collider* body :
             World::Get().physics.Within(middle, (high - middle).Length() + kTallest, 1u << LayerConstants::ENEMY)) {
            const auto* figure = body->GetNode().GetInChildren<Animator>();
            if (!figure) continue;
            // Its box has room for the widest swing; the trunk is what one looks for.
            const Vec2 feet = figure->GetNode().Position();
            const float height = (figure->Bounds().to.y - feet.y) * 0.8f, half = height * 0.3f;
            if (feet.x + half > low.x && feet.x - half < high.x && feet.y + height > low.y && feet.y < high.y)
                return true;
        }
        return false;
    }
    std::vector<bool> m_isFaded;
    float m_wait = 0;
};
REGISTER_COMPONENT(SeeThrough)
