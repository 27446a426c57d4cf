#include "close_up.h"

#include "battle/camera_controller.h"
#include "effect_spawner.h"
#include "ids/effect_id.h"
#include "picture/animator.h"

REGISTER_COMPONENT(CloseUp)

void CloseUp::ZoomIn() {
    if (CameraController* camera = CameraController::Instance) {
        camera->onTouchWhileLocked.Remove<&CloseUp::SkipLine>(this);
        camera->onTouchWhileLocked.Add<&CloseUp::SkipLine>(this);
        camera->ZoomTo(size, Vec2(GetNode().Position()) + cameraOffset, kZoomTime);
    }
    SetTimeFrozen(true);  // last, since ZoomTo calls Resume if an earlier scene still zooms out
}

void CloseUp::ShowLine(const std::string& key, float seconds) {
    HideLine();
    m_isLineSkipped = false;
    auto* bubble = EffectSpawner::GetEffect<DialogEffect>(EffectId::LADY_ASHGRIN_DIALOG);
    const Vec3 place = GetNode().Position() + Vec3(bubbleOffset.x, bubbleOffset.y);
    bubble->Init(Ui::Get().texts.Get(key), {}, {43, 26, 18, 255}, DIALOG_POSITION::UP_RIGHT, place, seconds);
    m_bubble = bubble;
}

void CloseUp::HideLine() {
    if (DialogEffect* bubble = m_bubble) bubble->ReturnToPool();
    m_bubble = nullptr;
}

void CloseUp::ZoomOut() {
    HideLine();
    if (CameraController* camera = CameraController::Instance) camera->ZoomOut(kZoomTime, Bind<&CloseUp::Resume>(this));
    else Resume();
}

void CloseUp::OnDisable() {
    HideLine();
    SetTimeFrozen(false);
}

void CloseUp::SetTimeFrozen(bool isFrozen) {
    m_timeFreeze.SetFrozen(isFrozen);
    if (Animator* figure = GetNode().GetInChildren<Animator>())
        figure->getDelta = isFrozen ? TimeFreeze::DeltaTime : nullptr;
}
