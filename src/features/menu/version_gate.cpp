#include "base/app_version.h"
#include "base/local_storage.h"
#include "base/online/external_links.h"
#include "base/start_step.h"
#include "design/remote_values.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "player/saving/version_check.h"
#include "screens/popups.h"

// A game that is older than the server still serves asks for the new one. The lowest version that this one has met is
// kept, so that an older game on the same device learns of it without a server.

static constexpr const char* kLowestVersionKey = "game_lowest_version";

static bool IsNewEnough() {
    LocalStorage& settings = LocalStorage::Get();
    const std::string lowest = RemoteValues::Instance().GetStringValue(kLowestVersionKey);
    if (IsNewerVersion(lowest, AppVersion())) return false;
    if (!lowest.empty()) settings.SetString(kLowestVersionKey, lowest);
    return !IsNewerVersion(settings.GetString(kLowestVersionKey), AppVersion());
}

// Asked once in a run. Whoever says no plays on, without what needs the server.
static void AskForUpdate() {
    static bool isAsked = false;
    if (IsNewEnough()) return;
    VersionCheck::Instance().responseCode = VerifyResponseCode::ForceUpdate;
    if (std::exchange(isAsked, true)) return;
    Popups::Ask({.text = Phrases::GetText("social/require_update_client"),
                 .scene = "RequirePopupUpdateScene",
                 .answer = [](bool isYes) {
                     if (isYes) ExternalLinks::Open(ExternalLink::STORE);
                 }});
}

static struct VersionGate : Engine::Tracked {
    VersionGate() { RemoteValues::Updated.Add<&VersionGate::OnRemoteValues>(this); }
    void OnRemoteValues(const std::string&) { AskForUpdate(); }
} gate;

// Whoever starts without a network hears the server's values when he comes home.
static const StartStep remoteValues(15, "values from the server", [] { RemoteValues::Instance().Fetch(); });
static const HubHooks::PeriodicRefresh laterValues(100, [] { RemoteValues::Instance().Fetch(); });
