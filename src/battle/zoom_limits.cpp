#include "zoom_limits.h"

#include "camera_controller.h"
#include "picture/ground.h"

REGISTER_COMPONENT(ZoomLimits)

void ZoomLimits::OnEnable() {
    const Ground* ground = Get<Ground>();
    if (!ground || !CameraController::Instance) return;
    const Vec2 half = ground->Layout().size * 0.5f;
    CameraController::Instance->Setup(minOrtho, maxOrtho, half.y, -half.y, -half.x, half.x);
}
