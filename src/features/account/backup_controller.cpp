#include "backup_controller.h"

#include "base/kest_analytics.h"
#include "base/online/backup_client.h"
#include "design/config_statics.h"
#include "design/texts/phrases.h"
#include "features/menu/choose_file_save_scene.h"
#include "player/days/daily_state.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/saving/auto_saver.h"
#include "player/saving/cloud_copy.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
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
    const auto reply = [this, hideOverlay = ServerWaitOverlay::Show(0, 10)](const std::string& body, int status) {
        const bool isWaiting = hideOverlay();
        const SavedCopy& newer = CloudCopy::NewerCopy();
        if (newer.document.empty()) OnReply(body, status);
        else if (isWaiting)  // otherwise the world map asks, since the player may be in a battle by now
            ScreenStack::Instance().PopUp(NewerCloudSave{newer, [this] { Send(); }});
    };
    CloudCopy::Send(BackupClient::BY_HAND, reply);
}

void BackupController::OnReply(const std::string& body, int status) {
    if (status != HttpStatus::OK) return Popups::Notify(body.empty() ? Phrases::GetText("social/error") : body);
    Profile<DailyState>().backupRestore.CountBackup();
    Profile<DailyState>().SaveSoon();
    KestAnalytics::LogBackup();
    Popups::Notify(
        Phrases::GetText(BackupClient::Instance().IsLocal() ? "social/backup_here" : "social/backup_finish"));
    if (m_onSuccess) m_onSuccess();
}
