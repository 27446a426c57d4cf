#include "base/app_version.h"
#include "base/online/outside_links.h"
#include "base/settings.h"
#include "base/start_step.h"
#include "design/remote_values.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "player/saving/version_check.h"
#include "screens/popups.h"

// A game that is older than the server still serves asks for the new one. The lowest version that this one has met is
// kept, so that an older game on the same device learns of it without a server.

static constexpr const char* kLowest = "game_lowest_version";

static bool IsNewEnough() {
    Settings& settings = Settings::Get();
    const std::string lowest = RemoteValues::Instance().GetStringValue(kLowest);
    if (IsNewerVersion(lowest, AppVersion())) return false;
    if (!lowest.empty()) settings.SetString(kLowest, lowest);
    return !IsNewerVersion(settings.GetString(kLowest), AppVersion());
}

// Asked once in a run. Whoever says no plays on, without what needs the server.
static void CheckGameVersion() {
    static bool isAsked = false;
    if (IsNewEnough()) return;
    VersionCheck::Instance().gameVerifyResponseCode = VerifyResponseCode::ForceUpdate;
    if (std::exchange(isAsked, true)) return;
    Popups::Ask({.text = Phrases::GetText("social/require_update_client"),
                 .scene = "RequirePopupUpdateScene",
                 .answer = [](bool isYes) {
                     if (isYes) OutsideLinks::Open(OutsideLink::STORE);
                 }});
}

static struct VersionGate : Engine::Tracked {
    VersionGate() { RemoteValues::Arrived.Add<&VersionGate::Check>(this); }
    void Check(const std::string&) { CheckGameVersion(); }
} gate;

// Whoever starts without a network hears the server's values when he comes home.
static const StartStep remoteValues(15, "values from the server", [] { RemoteValues::Instance().Fetch(); });
static const HubHooks::Day laterValues(100, [] { RemoteValues::Instance().Fetch(); });
