#include "backup_controller.h"

#include "base/kest_analytics.h"
#include "base/online/backup_client.h"
#include "design/config_statics.h"
#include "design/texts/phrases.h"
#include "player/days/daily_state.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/saving/auto_saver.h"
#include "player/saving/cloud_copy.h"
#include "screens/popups.h"
#include "screens/server_wait_overlay.h"

void BackupController::Backup(std::function<void()> onSuccess) {
    m_onSuccess = std::move(onSuccess);
    constexpr int map = ConfigStatics::REQUIRED_MAP_TO_BACK_UP;
    if (!Profile<Progress>().HasWonMap(map))
        return Popups::Notify(Phrases::GetText("popup/backup_condition", {map + 1}));
    if (!Profile<DailyState>().backupRestore.RequireBackupAllowed()) return;
    Popups::Ask(
        Phrases::GetText(BackupClient::Instance().IsLocal() ? "popup/require_backup_here" : "popup/require_backup"),
        [this](bool answer) {
            if (answer) Send();
        });
}

void BackupController::Send() {
    const auto reply = [this](const std::string& body, int status) { OnReply(body, status); };
    BackupClient::Instance().Backup(PlayerProfile::Instance().MakeCloudCopy(), "Click back up in Back Up/Restore scene",
                                    ServerWaitOverlay::ShowUntil(reply, 10));
}

void BackupController::OnReply(const std::string& body, int status) {
    if (status != HttpStatus::OK) return Popups::Notify(body.empty() ? Phrases::GetText("social/error") : body);
    CloudCopy::Resolve();
    Profile<DailyState>().backupRestore.CountBackup();
    Profile<DailyState>().SaveSoon();
    KestAnalytics::LogBackup();
    Popups::Notify(
        Phrases::GetText(BackupClient::Instance().IsLocal() ? "social/backup_here" : "social/backup_finish"));
    if (m_onSuccess) m_onSuccess();
}
