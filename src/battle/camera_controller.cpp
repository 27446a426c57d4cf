#include "camera_controller.h"

#include "picture/camera.h"

REGISTER_COMPONENT(CameraController)

void CameraController::UpdateManually() {}
