#include "backup_controller.h"

#include "base/kest_analytics.h"
#include "base/online/backup_client.h"
#include "design/config_statics.h"
#include "design/texts/localize_utils.h"
#include "player/base_user.h"
#include "player/days/daily.h"
#include "player/info.h"
#include "player/saving/auto_save_data.h"
#include "player/saving/cloud_copy.h"
#include "screens/pop_up_utils.h"
#include "screens/ss_scene_manager.h"

void BackupController::Backup(std::function<void()> callback) {
    _callback = std::move(callback);
    constexpr int map = ConfigStatics::REQUIRED_MAP_TO_BACK_UP;
    if (!Profile<Info>().CheckUnlockMap(map))
        return PopUpUtils::ShowNotifyPopup(LocalizeUtils::GetText("popup/backup_condition", {map + 1}));
    if (!Profile<Daily>().BackupRestore.CheckCanBackup()) return;
    PopUpUtils::ShowRequirePopup(LocalizeUtils::GetText("popup/require_backup"), [this](bool answer) {
        if (answer) Send();
    });
}

void BackupController::Send() {
    SSSceneManager::Instance().ShowLoading(0, 10);
    BackupClient::Instance().Backup(BaseUser::Instance().GetDataCloud(), "Click back up in Back Up/Restore scene",
                                    [this](const std::string& body, int status) { OnReply(body, status); });
}

void BackupController::OnReply(const std::string& body, int status) {
    SSSceneManager::Instance().HideLoading();
    if (status != 200) return PopUpUtils::ShowNotifyPopup(body.empty() ? LocalizeUtils::GetText("social/error") : body);
    CloudCopy::Settle();
    Profile<Daily>().BackupRestore.IncreaseBackUpNumber();
    Profile<Daily>().AddStackSaveData();
    KestAnalytics::BackupData();
    PopUpUtils::ShowNotifyPopup(LocalizeUtils::GetText("social/backup_finish"));
    if (_callback) _callback();
}
