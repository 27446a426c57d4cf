#include "setup_camera_map.h"

#include "camera_controller.h"
#include "picture/ground.h"

REGISTER_COMPONENT(SetupCameraMap)

void SetupCameraMap::OnEnable() {
    const Ground* ground = Get<Ground>();
    if (!ground || !CameraController::Instance) return;
    const Drawable::Box box = ground->Bounds();
    CameraController::Instance->Setup(minOrtho, maxOrtho, box.to.y, box.from.y, box.from.x, box.to.x);
}
