#include "backup_controller.h"

#include "analytics/kest_analytics.h"
#include "auto_save_data.h"
#include "base_user.h"
#include "design_data/config_statics.h"
#include "frame/ss_scene_manager.h"
#include "info.h"
#include "online/backup_client.h"
#include "quests/daily.h"
#include "ui_common/localize_utils.h"
#include "ui_common/pop_up_utils.h"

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
    Profile<Daily>().BackupRestore.IncreaseBackUpNumber();
    BackupClient::Instance().Backup(BaseUser::Instance().GetDataCloud(), "Click back up in Back Up/Restore scene",
                                    [this](const std::string& body, int status) { OnReply(body, status); });
}

void BackupController::OnReply(const std::string& body, int status) {
    SSSceneManager::Instance().HideLoading();
    Profile<Daily>().AddStackSaveData();
    if (status != 200) return PopUpUtils::ShowNotifyPopup(body.empty() ? LocalizeUtils::GetText("social/error") : body);
    KestAnalytics::BackupData();
    PopUpUtils::ShowNotifyPopup(LocalizeUtils::GetText("social/backup_finish"));
    if (_callback) _callback();
}
