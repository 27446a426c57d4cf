#include "version_gate.h"

#include "base/app_version.h"
#include "base/local_storage.h"
#include "base/start_step.h"
#include "design/remote_values.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "player/saving/version_check.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

// Asks for an update if the server no longer supports this version of the game. The lowest supported version is stored
// if this version meets it. It then applies to an older game that is installed later, if the server's answer has none.

static constexpr const char* kLowestVersionKey = "game_lowest_version";

static bool IsNewEnough() {
    LocalStorage& settings = LocalStorage::Get();
    const std::string lowest = RemoteValues::Instance().GetStringValue(kLowestVersionKey);
    if (IsNewerVersion(lowest, AppVersion())) return false;
    if (!lowest.empty()) settings.SetString(kLowestVersionKey, lowest);
    return !IsNewerVersion(settings.GetString(kLowestVersionKey), AppVersion());
}

void AskForUpdate(const std::function<void(bool)>& answer) {
    if (ExternalLinks::Url(ExternalLink::DOWNLOAD).empty())
        return ScreenStack::Instance().PopUp(Message{.text = Phrases::GetText("social/update_needed"),
                                                     .scene = "NotifyButtonPopupScene",
                                                     .answer = [answer](bool) { answer(false); }});
    Popups::Ask({.text = Phrases::GetText("social/require_update_client"),
                 .scene = "RequirePopupUpdateScene",
                 .answer = [answer](bool isYes) {
                     if (!isYes || Popups::OpenPage(ExternalLink::DOWNLOAD)) answer(isYes);
                 }});
}

// Asks only once per run. If the player declines, the game continues without online features.
static struct VersionGate : Engine::Tracked {
    VersionGate() { RemoteValues::Updated.Add<&VersionGate::OnRemoteValues>(this); }
    void OnRemoteValues(const std::string&) {
        if (IsNewEnough()) return;
        VersionCheck::Instance().responseCode = VerifyResponseCode::ForceUpdate;
        if (!std::exchange(isAsked, true)) AskForUpdate([](bool) {});
    }
    bool isAsked = false;
} gate;

// After a start without a network, the world map fetches the server's values later.
static const StartStep remoteValues(15, "values from the server", [] { RemoteValues::Instance().Fetch(); });
static const HubHooks::PeriodicRefresh laterValues(100, [] { RemoteValues::Instance().Fetch(); });
