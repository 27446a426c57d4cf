#include "dialog_popup_scene.h"

#include "base/online/backup_client.h"
#include "player/profile.h"
#include "player/tutorial_data.h"

REGISTER_COMPONENT(DialogPopupScene)

static constexpr float kExit = 0.3f;  // real seconds

void DialogPopupScene::OnSet(const Conversation& conversation) {
    characters = conversation.characters;
    gamePlayGo->SetActive(!Profile<TutorialData>().HasCompletedFirstTutorial());
    signIn->SetActive(!BackupClient::Instance().IsHere());
    const std::string& words = Ui::Get().texts.Get("tutorial/dialog_" + std::to_string(conversation.mapID) + "_" +
                                                   std::to_string(conversation.dialogID));
    std::vector<std::string> lines;
    for (std::string_view rest = words; !rest.empty();) lines.emplace_back(TakeItem(rest, '@'));
    Begin(lines);
}

Routine DialogPopupScene::Leaving() {
    co_await RealSeconds(kExit);
    Close();  // a question may lie above
}
