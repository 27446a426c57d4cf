#include "pop_up_utils.h"

#include "frame/ss_scene_manager.h"
#include "require_popup_scene.h"

void PopUpUtils::ShowNotifyPopup(const std::string& value) {
    SSSceneManager::Instance().PopUp("NotifyPopupScene", value);
}

void PopUpUtils::ShowRequirePopup(const std::string& question, std::function<void(bool)> callback,
                                  const std::string& title, const std::string& btnExitName,
                                  const std::string& btnOkName) {
    SSSceneManager::Instance().PopUp("RequirePopupScene",
                                     RequirePopupData{question, title, btnExitName, btnOkName, std::move(callback)});
}
