#include "restore_controller.h"

#include "base/kest_analytics.h"
#include "base/local_storage.h"
#include "base/online/identity.h"
#include "design/config_statics.h"
#include "design/texts/phrases.h"
#include "features/statistics/analytics_log.h"
#include "player/days/daily_state.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/saving/cloud_copy.h"
#include "player/shop/purchase_data.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "screens/server_wait_overlay.h"

void RestoreController::Restore(const Callback& callback, const std::string& key) {
    if (!Profile<DailyState>().backupRestore.RequireRestoreAllowed()) return;
    const auto answer = [=](const SavedCopy& copy, int status) { OnReply(key, callback, copy, status); };
    const auto reply = ServerWaitOverlay::ShowUntil(answer, 10);
    if (key.empty()) BackupClient::Instance().Restore("", reply);
    else BackupClient::Instance().RestoreWithKey(key, reply);
}

void RestoreController::OnReply(const std::string& key, const Callback& callback, const SavedCopy& copy, int status) {
    const std::string& document = copy.document;
    if (status != HttpStatus::OK) return Popups::Notify(document.empty() ? Phrases::GetText("social/error") : document);
    if (document.empty())
        return Popups::Notify(
            Phrases::GetText(BackupClient::Instance().IsLocal() ? "social/no_copy_here" : "social/data_empty"));
    // The key of a game with a copy leads back to it.
    const bool isLeaving =
        !key.empty() && key != Identity::Key() && Profile<Progress>().HasWonMap(ConfigStatics::REQUIRED_MAP_TO_BACK_UP);
    Popups::Ask(Phrases::GetText(isLeaving ? "popup/require_restore_key" : "popup/require_restore"), [=](bool isSure) {
        if (isSure) ReplaceProfile(key, callback, copy);
    });
}

void RestoreController::ReplaceProfile(const std::string& key, const Callback& callback, const SavedCopy& copy) {
    const int restoresToday = Profile<DailyState>().backupRestore.restores;
    const bool isOtherGame = !key.empty() && key != Identity::Key();
    PurchaseData& purchases = Profile<PurchaseData>();
    const auto paid = purchases.given;
    if (isOtherGame) {
        CloudCopy::SaveBeforeLeaving();  // the old game stays under its own key
        // Only what was paid here comes along. Otherwise a visit to a friend's game would bring the friend's goods.
        std::erase_if(purchases.given, [](const auto& each) { return PurchaseData::IsFromOtherDevice(each.first); });
    }
    {
        // Write the profile and its key together. If the game were killed in between, it would later save copies of the
        // restored profile under the old key.
        const LocalStorage::Transaction transaction;
        if (!CloudCopy::Restore(copy)) {
            purchases.given = paid;
            return Popups::Notify(Phrases::GetText("social/error"));
        }
        if (isOtherGame) AnalyticsLog::SetAllowed(false);  // only the previous player agreed
        // Import the key only after the profile, or a backup of the old profile could replace the copy under this key.
        if (!key.empty()) Identity::ImportKey(key);
    }
    KestAnalytics::LogRestore();
    Profile<DailyState>().backupRestore.CountRestore(restoresToday);
    Profile<DailyState>().SaveSoon();
    PlayerProfile::Restored.RaiseGuarded();
    ScreenStack::Instance().OpenMain("MainMenu");  // starts again with the restored profile
    Popups::Notify(Phrases::GetText("social/restore_finish"));
    if (callback) callback();
}
