#include "restore_controller.h"

#include "base/kest_analytics.h"
#include "base/online/backup_client.h"
#include "base/online/identity.h"
#include "base/settings.h"
#include "design/texts/phrases.h"
#include "player/days/daily.h"
#include "player/profile.h"
#include "player/saving/cloud_copy.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "screens/server_veil.h"

void RestoreController::Restore(const Callback& callback, const std::string& key) {
    if (!Profile<Daily>().backupRestore.CheckCanRestore()) return;
    const auto answer = [=](const std::string& body, int status) { OnReply(key, callback, body, status); };
    const auto reply = ServerVeil::Until(answer, 10);
    if (key.empty()) BackupClient::Instance().Restore(reply);
    else BackupClient::Instance().RestoreOf(key, reply);
}

void RestoreController::OnReply(const std::string& key, const Callback& callback, const std::string& body, int status) {
    const auto notify = [](const std::string& text) { Popups::Tell(text); };
    if (status != 200) return notify(body.empty() ? Phrases::GetText("social/error") : body);
    if (body.empty())
        return notify(
            Phrases::GetText(BackupClient::Instance().IsHere() ? "social/no_copy_here" : "social/data_empty"));
    Popups::Ask(Phrases::GetText("popup/require_restore"), [=](bool isSure) {
        if (isSure) Replace(key, callback, body);
    });
}

void RestoreController::Replace(const std::string& key, const Callback& callback, const std::string& copy) {
    const int done = Profile<Daily>().backupRestore.numberRestore;
    {
        // Killed in between, the game would send copies of this profile to his old place.
        const Settings::Together atOnce;
        if (!PlayerProfile::Instance().SetDataFromCloud(copy)) return Popups::Tell(Phrases::GetText("social/error"));
        // Only now: a copy of the old profile must never go where the new one came from.
        if (!key.empty()) Identity::Take(key);
    }
    CloudCopy::Settle();
    KestAnalytics::RestoreData();
    Profile<Daily>().backupRestore.IncreaseRestoreNumber(done);
    Profile<Daily>().SaveSoon();
    PlayerProfile::Restored.RaiseGuarded();
    ScreenStack::Instance().OpenMain("MainMenu");  // everything starts anew on the restored profile
    Popups::Tell(Phrases::GetText("social/restore_finish"));
    if (callback) callback();
}
