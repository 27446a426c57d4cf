#include "ss_controller.h"

#include "design/texts/localize_utils.h"
#include "pop_up_utils.h"
#include "ss_scene_manager.h"

REGISTER_COMPONENT(SSController)

// A button that leads nowhere says so.
static bool IsBuilt(const std::string& sceneName) {
    if (World::Get().templates.Get(sceneName)) return true;
    PopUpUtils::ShowNotifyPopup(LocalizeUtils::GetText("default/coming_soon"));
    return false;
}

void SSController::Close() { SSSceneManager::Instance().Close(); }
void SSController::OpenPopUp(const std::string& sceneName) {
    if (IsBuilt(sceneName)) SSSceneManager::Instance().PopUp(sceneName);
}
void SSController::OpenScreen(const std::string& sceneName) {
    if (IsBuilt(sceneName)) SSSceneManager::Instance().AddScreen(sceneName);
}
void SSController::OpenMain(const std::string& sceneName) {
    if (IsBuilt(sceneName)) SSSceneManager::Instance().Screen(sceneName);
}
void SSController::GoHome() { SSSceneManager::Instance().GoHome(); }
