#include "tutorial_pointer_scene.h"

#include "battle/camera_controller.h"
#include "picture/camera.h"
#include "tutorial_target.h"

REGISTER_COMPONENT(TutorialPointerScene)

void TutorialPointerScene::OnOpenWith(const PointerSteps& steps) {
    m_steps = steps;
    ShowStep();
}

void TutorialPointerScene::ShowStep() {
    if (m_stepIndex >= m_steps.step.size()) return Close();
    guideText->ShowKey(m_steps.step[m_stepIndex].description);
    UpdatePointer();
}

// Moves the camera only if the place is at the edge of the view or outside, as on a narrow screen.
void TutorialPointerScene::MoveCameraTo(Vec2 place) {
    CameraController* camera = CameraController::Instance;
    if (!camera) return;
    const float edge = 70 * Ui::Get().Scale();
    const Vec2 pixel = camera->myCamera->ToScreen(place), screen = Ui::Get().Pixels();
    if (pixel.x < edge || pixel.y < edge || pixel.x > screen.x - edge || pixel.y > screen.y - edge)
        camera->SetPosition(place);
}

// Called every frame, since widgets move. If the target is gone, the remaining steps are dropped.
void TutorialPointerScene::UpdatePointer() {
    if (m_stepIndex >= m_steps.step.size()) return;
    const PointerSteps::Step& step = m_steps.step[m_stepIndex];
    const Node* target = step.target.empty() ? nullptr : TutorialTarget::Find(step.target);
    if (!target && !step.target.empty()) {
        m_stepIndex = m_steps.step.size();
        return Close();
    }
    if (!target || !TutorialTarget::IsWidget(*target)) MoveCameraTo(target ? Vec2(target->Position()) : step.position);
    const Vec2 pixel = target ? TutorialTarget::ScreenPosition(*target) : Camera::Main()->ToScreen(step.position);
    Layout::MoveToPixel(*pointer, pixel);
    const float side = pixel.x > Ui::Get().Pixels().x * 0.55f ? -1 : 1;
    guide->SetLocalScale({side, 1, 1});
    bubbleText->SetLocalScale({side, 1, 1});
    HighlightPanel(step.panel.empty() ? nullptr : TutorialTarget::Find(step.panel), pixel);
}

// Draws the panel above the dark overlay and moves it clear of the ring around the pixel.
void TutorialPointerScene::HighlightPanel(Node* panel, Vec2 pixel) const {
    constexpr float kRingRadius = 136;
    Ui::Get().highlighted = panel;
    if (!panel) return;
    const LayoutFrame frame = Layout::FrameOf(*panel);
    const Vec2 offset = (frame.Middle() - pixel) * (1 / Ui::Get().Scale()),
               minDistance = frame.Size() * 0.5f + Vec2{kRingRadius, kRingRadius};
    const bool isBeside = std::abs(offset.x) > std::abs(offset.y);
    const Vec2 correction{isBeside ? std::copysign(minDistance.x, offset.x) - offset.x : 0,
                          isBeside ? 0 : offset.y - std::copysign(minDistance.y, offset.y)};
    panel->SetLocalPosition(panel->LocalPosition() + correction);
}

void TutorialPointerScene::OnClickBtn() {
    if (m_stepIndex >= m_steps.step.size()) return;
    const PointerSteps::Step& step = m_steps.step[m_stepIndex];
    const Node* target = step.target.empty() ? nullptr : TutorialTarget::Find(step.target);
    if (!(target ? TutorialTarget::Press(*target) : TutorialTarget::TapBattle(step.position))) return;
    ++m_stepIndex;
    ShowStep();
}
