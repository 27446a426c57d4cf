#include "restore_popup_scene.h"

#include "base/online/identity.h"
#include "design/texts/localize_utils.h"
#include "features/account/restore_controller.h"
#include "screens/pop_up_utils.h"

#include <SDL.h>

REGISTER_COMPONENT(RestorePopupScene)

void RestorePopupScene::OnCopyKeyClick() {
    SDL_SetClipboardText(Identity::Secret().c_str());
    PopUpUtils::ShowNotifyPopup(LocalizeUtils::GetText("social/key_copied"));
}

void RestorePopupScene::OnPasteClick() {
    char* text = SDL_GetClipboardText();
    key->SetValue(text ? text : "");
    SDL_free(text);
}

void RestorePopupScene::OnRestoreButtonClick() {
    const std::string secret = Identity::Read(key->Value());
    if (secret.empty()) return PopUpUtils::ShowNotifyPopup(LocalizeUtils::GetText("social/key_wrong"));
    RestoreController::Instance().Restore({}, secret);
}
