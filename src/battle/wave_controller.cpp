#include "wave_controller.h"

REGISTER_COMPONENT(WaveController)

void WaveController::OnDestroy() {}
