#include "base/layer_constants.h"
#include "battle/units/base_unit.h"
#include "picture/camera.h"

// Fades buttons while enemies walk behind them.
class ButtonFader : public Component {
public:
    std::vector<Ref<Node>> buttons;
    float alpha = 0.45f;
    FIELDS(Component, buttons, alpha)

protected:
    void OnUpdate() override {
        constexpr float kInterval = 0.2f, kFadeSeconds = 0.25f;
        m_isFaded.resize(buttons.size());
        m_wait -= World::Get().clock.realDelta;
        if (m_wait > 0 || !Camera::Main()) return;
        m_wait = kInterval;
        for (size_t i = 0; i < buttons.size(); ++i) {
            if (!buttons[i]->IsActive()) continue;
            const bool isFaded = HidesEnemy(*buttons[i]);
            if (isFaded == m_isFaded[i]) continue;
            m_isFaded[i] = isFaded;
            Ui::Get().tweens.Fade(*buttons[i], isFaded ? alpha : 1, kFadeSeconds).InRealTime();
        }
    }

private:
    // An enemy is visible from its feet up to `effectHeadPoint`.
    static bool HidesEnemy(const Node& button) {
        constexpr float kTallest = 1.8f, kHalfWidth = 0.25f;  // scene units
        const Camera& camera = *Camera::Main();
        const LayoutFrame frame = Layout::FrameOf(button);
        const Vec2 low = camera.ToScene(frame.ToScreen(frame.low)) - Vec2{kHalfWidth, 0};
        const Vec2 high = camera.ToScene(frame.ToScreen(frame.high)) + Vec2{kHalfWidth, 0};
        const Vec2 from = low - Vec2{0, kTallest}, middle = (from + high) * 0.5f;
        for (const Collider* body :
             World::Get().physics.CollidersInCircle(middle, (high - middle).Length(), 1u << LayerConstants::ENEMY)) {
            const Vec2 feet = body->GetNode().Position();
            if (feet.x < low.x || feet.x > high.x || feet.y > high.y) continue;
            const auto* enemy = body->Get<BaseUnit>();
            if (enemy && feet.y + enemy->effectHeadPoint.y > low.y) return true;
        }
        return false;
    }
    std::vector<bool> m_isFaded;
    float m_wait = 0;
};
REGISTER_COMPONENT(ButtonFader)
