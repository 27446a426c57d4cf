#include "hub_button_ui.h"

#include "design/texts/localize_utils.h"
#include "player/base_user.h"
#include "player/info.h"
#include "screens/pop_up_utils.h"
#include "screens/ss_scene_manager.h"

REGISTER_COMPONENT(HubButtonUI)

bool HubButtonUI::IsLocked() const { return requiredMap > 0 && !Profile<Info>().CheckUnlockMap(requiredMap - 1); }

// On his first visit everything is new, and nothing has to say so.
bool HubButtonUI::IsNew() const { return requiredMap > 1 && Profile<Info>().GetMapIdCurrent() == requiredMap - 1; }

void HubButtonUI::OnEnable() {
    if (newGo) newGo->SetActive(IsNew());
}

void HubButtonUI::Open() {
    if (IsLocked())
        return PopUpUtils::ShowNotifyPopup(LocalizeUtils::GetText("social/require_pass_map", {requiredMap}));
    if (isPopup) SSSceneManager::Instance().PopUp(scene);
    else SSSceneManager::Instance().AddScreen(scene);
}
