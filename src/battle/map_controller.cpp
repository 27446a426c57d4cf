#include "map_controller.h"

#include "enemy_spawn_info.h"

void MapController::OnCreate() { Instance = this; }
void MapController::OnStart() {}

LANE MapController::GetLane(int lane) { return LANE(lane); }
