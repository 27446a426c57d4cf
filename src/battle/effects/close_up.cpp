#include "close_up.h"

#include "battle/camera_controller.h"
#include "effect_spawner.h"
#include "ids/effect_id.h"
#include "picture/animator.h"

REGISTER_COMPONENT(CloseUp)

void CloseUp::FlyThere() {
    if (CameraController* camera = CameraController::Instance) {
        camera->onTouchWhileLocked.Remove<&CloseUp::Hurry>(this);
        camera->onTouchWhileLocked.Add<&CloseUp::Hurry>(this);
        camera->ZoomCamera(size, Vec2(GetNode().Position()) + middle, kFlight);
    }
    Hold(true);  // last: the way back from an earlier scene may have ended just now
}

void CloseUp::Speak(const std::string& key, float seconds) {
    Hush();
    m_isHurried = false;
    auto* bubble = EffectSpawner::GetEffect<DialogEffect>(EffectId::LADY_ASHGRIN_DIALOG);
    const Vec3 place = GetNode().Position() + Vec3(mouth.x, mouth.y);
    bubble->Init(Ui::Get().texts.Get(key), {}, {43, 26, 18, 255}, DIALOG_POSITION::UP_RIGHT, place, seconds);
    m_bubble = bubble;
}

void CloseUp::Hush() {
    if (DialogEffect* bubble = m_bubble) bubble->PushEffect();
    m_bubble = nullptr;
}

void CloseUp::End() {
    Hush();
    if (CameraController* camera = CameraController::Instance)
        camera->RevertZoomCamera(kFlight, Bind<&CloseUp::Resume>(this));
    else Resume();
}

void CloseUp::OnDisable() {
    Hush();
    Hold(false);
}

void CloseUp::Hold(bool isHeld) {
    m_standstill.Hold(isHeld);
    if (Animator* figure = GetNode().GetInChildren<Animator>()) figure->ownTime = isHeld ? Standstill::Delta : nullptr;
}
