#include "restore_popup_scene.h"

#include "base/online/backup_client.h"
#include "base/online/identity.h"
#include "design/texts/phrases.h"
#include "features/account/restore_controller.h"
#include "screens/popups.h"

#include <SDL.h>

REGISTER_COMPONENT(RestorePopupScene)

void RestorePopupScene::OnOpen() {
    if (!BackupClient::Instance().IsLocal()) return;
    explanation->ShowKey("popup/game_key_here");
    explanation->GetNode().SetLocalPosition({});
    otherDeviceHint->SetActive(false);
}

void RestorePopupScene::OnCopyKeyClick() {
    SDL_SetClipboardText(Identity::Key().c_str());
    Popups::Notify(Phrases::GetText("social/key_copied"));
}

void RestorePopupScene::OnPasteClick() {
    char* text = SDL_GetClipboardText();
    key->SetValue(text ? text : "");
    SDL_free(text);
}

void RestorePopupScene::OnRestoreButtonClick() {
    const std::string secret = Identity::ParseKey(key->Value());
    if (secret.empty()) return Popups::Notify(Phrases::GetText("social/key_wrong"));
    RestoreController::Restore({}, secret);
}
