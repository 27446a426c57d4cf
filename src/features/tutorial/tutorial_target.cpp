#include "tutorial_target.h"

#include "battle/camera_controller.h"
#include "picture/camera.h"
#include "ui/button.h"

Node* TutorialTarget::Find(std::string_view path) {
    Node* node = &World::Get().Root();
    while (node && !path.empty()) node = node->Find(TakeItem(path, '/'));
    return node && node->IsActive() ? node : nullptr;
}

bool TutorialTarget::IsWidget(const Node& node) { return node.GetInParents<Canvas>(); }

Vec2 TutorialTarget::ScreenPosition(const Node& node) {
    return IsWidget(node) ? Layout::FrameOf(node).Middle() : Camera::Main()->ToScreen(node.Position());
}

bool TutorialTarget::Press(const Node& node) {
    if (!IsWidget(node)) return TapBattle(node.Position());
    Button* button = node.GetInChildren<Button>();
    if (!button || !button->interactable) return false;
    button->Click();
    return true;
}

bool TutorialTarget::TapBattle(Vec2 place) {
    CameraController* camera = CameraController::Instance;
    if (camera) camera->SimulateTap(camera->myCamera->ToScreen(place));
    return camera;
}
