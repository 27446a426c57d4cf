#include "hub_button_ui.h"

#include "design/texts/localize_utils.h"
#include "player/base_user.h"
#include "player/info.h"
#include "screens/pop_up_utils.h"
#include "screens/ss_scene_manager.h"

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
