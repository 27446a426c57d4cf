#include "restore_popup_scene.h"

#include "base/online/backup_client.h"
#include "base/online/identity.h"
#include "design/texts/phrases.h"
#include "features/account/restore_controller.h"
#include "screens/popups.h"

#include <SDL.h>

REGISTER_COMPONENT(RestorePopupScene)

void RestorePopupScene::OnOpen() {
    if (!BackupClient::Instance().IsHere()) return;
    why->Show("popup/game_key_here");
    why->GetNode().SetLocalPosition({});
    road->SetActive(false);
}

void RestorePopupScene::OnCopyKeyClick() {
    SDL_SetClipboardText(Identity::Key().c_str());
    Popups::Tell(Phrases::GetText("social/key_copied"));
}

void RestorePopupScene::OnPasteClick() {
    char* text = SDL_GetClipboardText();
    key->SetValue(text ? text : "");
    SDL_free(text);
}

void RestorePopupScene::OnRestoreButtonClick() {
    const std::string secret = Identity::Read(key->Value());
    if (secret.empty()) return Popups::Tell(Phrases::GetText("social/key_wrong"));
    RestoreController::Restore({}, secret);
}
