#include "restore_controller.h"

#include "base/kest_analytics.h"
#include "base/local_storage.h"
#include "base/online/identity.h"
#include "design/config_statics.h"
#include "design/texts/phrases.h"
#include "features/menu/choose_file_save_scene.h"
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

// Calls `next` once the server has everything of this game, which then stays under its own key.
static void SaveOldGame(const std::function<void()>& next) {
    if (!CloudCopy::IsDue()) return next();
    const auto reply = [next, hideOverlay = ServerWaitOverlay::Show(0, 10)](const std::string&, int) {
        if (!hideOverlay()) return;  // the player may be in a battle by now
        if (!CloudCopy::IsDue()) next();
        else if (!ChooseFileSaveScene::OpenIfNeeded()) Popups::Notify(Phrases::GetText("social/error"));
    };
    CloudCopy::Send("[Restore] Back up the game that the player leaves", reply);
}

// A player's own game on this device is the first one with copies that was left for another key.
static bool IsOwnGame() {
    constexpr const char* kOwnPlayer = "own_player";
    LocalStorage& settings = LocalStorage::Get();
    const std::string player = Identity::PublicNumber();
    if (!settings.Has(kOwnPlayer) && Profile<Progress>().HasWonMap(ConfigStatics::REQUIRED_MAP_TO_BACK_UP))
        settings.SetString(kOwnPlayer, player);
    return settings.GetString(kOwnPlayer, player) == player;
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
        const auto replace = [=] { ReplaceProfile(key, callback, copy); };
        if (isSure) isLeaving ? SaveOldGame(replace) : replace();
    });
}

void RestoreController::ReplaceProfile(const std::string& key, const Callback& callback, const SavedCopy& copy) {
    const int restoresToday = Profile<DailyState>().backupRestore.restores;
    const bool isOtherGame = !key.empty() && key != Identity::Key();
    PurchaseData& purchases = Profile<PurchaseData>();
    const auto paid = purchases.given;
    // What the player has paid for comes along, but not what a friend has paid for on another device.
    if (isOtherGame && !IsOwnGame())
        std::erase_if(purchases.given, [](const auto& each) { return PurchaseData::IsFromOtherDevice(each.first); });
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
