#include "ss_controller.h"

#include "ss_scene_manager.h"

REGISTER_COMPONENT(SSController)

void SSController::Close() { SSSceneManager::Instance().Close(); }
void SSController::OpenPopUp(const std::string& sceneName) { SSSceneManager::Instance().PopUp(sceneName); }
void SSController::OpenScreen(const std::string& sceneName) { SSSceneManager::Instance().AddScreen(sceneName); }
void SSController::OpenMain(const std::string& sceneName) { SSSceneManager::Instance().Screen(sceneName); }
void SSController::GoHome() { SSSceneManager::Instance().GoHome(); }
