#include "backup_controller.h"

#include "base/kest_analytics.h"
#include "base/online/backup_client.h"
#include "design/config_statics.h"
#include "design/texts/phrases.h"
#include "player/days/daily.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/saving/auto_saver.h"
#include "player/saving/cloud_copy.h"
#include "screens/popups.h"
#include "screens/server_veil.h"

void BackupController::Backup(std::function<void()> callback) {
    m_callback = std::move(callback);
    constexpr int map = ConfigStatics::REQUIRED_MAP_TO_BACK_UP;
    if (!Profile<Progress>().HasWonMap(map)) return Popups::Tell(Phrases::GetText("popup/backup_condition", {map + 1}));
    if (!Profile<Daily>().backupRestore.CheckCanBackup()) return;
    Popups::Ask(
        Phrases::GetText(BackupClient::Instance().IsHere() ? "popup/require_backup_here" : "popup/require_backup"),
        [this](bool answer) {
            if (answer) Send();
        });
}

void BackupController::Send() {
    const auto reply = [this](const std::string& body, int status) { OnReply(body, status); };
    BackupClient::Instance().Backup(PlayerProfile::Instance().GetDataCloud(), "Click back up in Back Up/Restore scene",
                                    ServerVeil::Until(reply, 10));
}

void BackupController::OnReply(const std::string& body, int status) {
    if (status != 200) return Popups::Tell(body.empty() ? Phrases::GetText("social/error") : body);
    CloudCopy::Settle();
    Profile<Daily>().backupRestore.IncreaseBackUpNumber();
    Profile<Daily>().SaveSoon();
    KestAnalytics::BackupData();
    Popups::Tell(Phrases::GetText(BackupClient::Instance().IsHere() ? "social/backup_here" : "social/backup_finish"));
    if (m_callback) m_callback();
}
