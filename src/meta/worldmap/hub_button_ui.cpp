#include "hub_button_ui.h"

#include "frame/ss_scene_manager.h"
#include "profile/base_user.h"
#include "profile/info.h"
#include "ui_common/localize_utils.h"
#include "ui_common/pop_up_utils.h"

REGISTER_COMPONENT(HubButtonUI)

bool HubButtonUI::IsLocked() const { return requiredMap > 0 && !Profile<Info>().CheckUnlockMap(requiredMap - 1); }

void HubButtonUI::OnEnable() {
    if (objLock) objLock->SetActive(IsLocked());
}

void HubButtonUI::Open() {
    if (IsLocked())
        return PopUpUtils::ShowNotifyPopup(LocalizeUtils::GetText("social/require_pass_map", {requiredMap}));
    if (isPopup) SSSceneManager::Instance().PopUp(scene);
    else SSSceneManager::Instance().AddScreen(scene);
}
