#include "restore_controller.h"

#include "base/kest_analytics.h"
#include "base/online/backup_client.h"
#include "base_user.h"
#include "battle/event_manager.h"
#include "daily.h"
#include "design/localize_utils.h"
#include "screens/pop_up_utils.h"
#include "screens/ss_scene_manager.h"

void RestoreController::Restore(std::function<void()> callback) {
    _callback = std::move(callback);
    if (!Profile<Daily>().BackupRestore.CheckCanRestore()) return;
    PopUpUtils::ShowRequirePopup(LocalizeUtils::GetText("popup/require_restore"), [this](bool answer) {
        if (answer) Fetch();
    });
}

void RestoreController::Fetch() {
    SSSceneManager::Instance().ShowLoading(0, 10);
    BackupClient::Instance().Restore([this](const std::string& body, int status) { OnReply(body, status); });
}

void RestoreController::OnReply(const std::string& body, int status) {
    SSSceneManager::Instance().HideLoading();
    const auto notify = [](const std::string& text) { PopUpUtils::ShowNotifyPopup(text); };
    if (status != 200) return notify(body.empty() ? LocalizeUtils::GetText("social/error") : body);
    if (body.empty()) return notify(LocalizeUtils::GetText("social/data_empty"));

    const int done = Profile<Daily>().BackupRestore.number_restore;
    if (!BaseUser::Instance().SetDataFromCloud(body)) return notify(LocalizeUtils::GetText("social/error"));
    KestAnalytics::RestoreData();
    Profile<Daily>().BackupRestore.IncreaseRestoreNumber(done);
    Profile<Daily>().AddStackSaveData();
    EventManager::RestoreData();
    SSSceneManager::Instance().Screen("MainMenu");  // everything starts anew on the restored profile
    notify(LocalizeUtils::GetText("social/restore_finish"));
    if (_callback) _callback();
}
