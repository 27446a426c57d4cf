#include "game_controller.h"

REGISTER_COMPONENT(GameController)

void GameController::OnCreate() { Instance = this; }
void GameController::OnUpdate() { UpdateManager::Instance().Update(); }
void GameController::OnDestroy() { UpdateManager::Instance().Clear(); }
