#include "dialog_popup_scene.h"

#include "base/online/backup_client.h"
#include "player/profile.h"
#include "player/tutorial_data.h"

REGISTER_COMPONENT(DialogPopupScene)

static constexpr float kExitSeconds = 0.3f;  // real seconds until the characters have disappeared

void DialogPopupScene::OnOpenWith(const Conversation& conversation) {
    characters = conversation.characters;
    skipTutorialGo->SetActive(!Profile<TutorialData>().HasCompletedFirstTutorial());
    restoreGo->SetActive(!BackupClient::Instance().IsLocal());
    const std::string& text = Ui::Get().texts.Get("tutorial/dialog_" + std::to_string(conversation.mapID) + "_" +
                                                  std::to_string(conversation.dialogID));
    std::vector<std::string> lines;
    for (std::string_view rest = text; !rest.empty();) lines.emplace_back(TakeItem(rest, '@'));
    StartConversation(lines);
}

Routine DialogPopupScene::Leaving() {
    co_await RealSeconds(kExitSeconds);
    Close();  // closes only this screen, not a question above it
}
