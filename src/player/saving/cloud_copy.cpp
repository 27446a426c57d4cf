#include "cloud_copy.h"

#include "base/app_events.h"
#include "base/game_clock.h"
#include "base/local_storage.h"
#include "base/log.h"
#include "base/online/game_client.h"
#include "base/online/wire/untrusted_json.h"
#include "base/start_step.h"
#include "copy_stamp.h"
#include "design/config_statics.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/shop/purchase_data.h"
#include "player/tutorial_data.h"

#include <nlohmann/json.hpp>

// Key of the save time to compare with the copy on the server. It is stored when a run starts and kept until the
// comparison succeeds, perhaps in a later run. Later saves do not count: loading a profile also saves it, which would
// make an old game look like the newest one.
static constexpr const char* kUnresolvedKey = "time_saved_unsettled";
static std::optional<int64_t> s_unresolvedSaveTime;
static int64_t s_lastPlayedTime = 0;
static bool s_hasUnsentChanges = false;  // since the last copy
static int64_t s_lastConfirmed = 0;      // when the server was last asked, and had no newer copy
static int64_t Now() { return GameClock::Instance().NowInSeconds(); }
static const StartStep rememberLastSave(0, "time of the last save", [] {
    if (s_unresolvedSaveTime) return;
    LocalStorage& settings = LocalStorage::Get();
    const std::string last = settings.GetString("time_last_saved"),
                      unresolved = settings.GetString(kUnresolvedKey, last);
    s_lastPlayedTime = std::atoll(last.c_str());
    s_unresolvedSaveTime = std::atoll(unresolved.c_str());
    if (s_unresolvedSaveTime != 0) settings.SetString(kUnresolvedKey, unresolved);
});

// Whether the server's copy may be newer than this device's game. A save time in the future says nothing, so then the
// player must choose, unless the copy is from this device.
static bool MayBeNewer(const CopyStamp& copy) {
    const int64_t savedHere = s_unresolvedSaveTime.value_or(0);
    const bool isInFuture = savedHere > Now();
    return savedHere != 0 && !copy.IsFromThisDevice() && (savedHere < copy.LastTimeSaved() || isInFuture);
}

static std::optional<CopyStamp> ReadStamp(const std::string& copy) {
    try {
        CopyStamp record;
        SavedFields::Read(UntrustedJson::Parse(copy).at(sectionType<CopyStamp>.cloud), record);
        return record;
    } catch (const std::exception& error) {
        Log::Error(std::string("[Cloud] The server's copy is not a saved game: ") + error.what());
        return {};
    }
}

// With bad reception each try takes long, and keeps the radio of a phone awake.
static double RetryTime() { return World::Get().clock.realNow + 30; }

void CloudCopy::CheckForNewer(std::function<void()> callback) {
    const BackupClient& client = BackupClient::Instance();
    const auto reply = [callback](const std::string&, int) {
        if (callback) callback();
    };
    if (s_isResolved || !client.IsSignedIn() || !client.IsOnline()) reply("", 0);
    else Check(reply);
}

void CloudCopy::Check(const BackupClient::ReplyCallback& reply) {
    s_checks.push_back(reply);
    if (s_checks.size() > 1) return;
    BackupClient::Instance().Restore([asked = Now()](const std::string& body, int status) {
        const auto checks = std::exchange(s_checks, {});
        if (checks.empty()) return;  // after a Reset
        if (status != HttpStatus::OK) s_nextSave = RetryTime();
        else if (!s_isResolved) {
            const auto stamp = body.empty() ? std::nullopt : ReadStamp(body);
            const bool isNewPlayer = !Profile<TutorialData>().HasCompletedFirstTutorial();
            if (stamp && (isNewPlayer || MayBeNewer(*stamp))) s_newer = body;
            else Resolve();
            s_lastConfirmed = asked;
        }
        for (const auto& callback : checks) callback(body, status);
    });
}

void CloudCopy::Send(const std::string& description, const BackupClient::ReplyCallback& reply) {
    constexpr int64_t kMaxAge = 60;  // too short to win a battle on another device
    if (s_isResolved && Now() - s_lastConfirmed > kMaxAge) {
        s_isResolved = false;
        s_unresolvedSaveTime = s_lastConfirmed;
        LocalStorage::Get().SetString(kUnresolvedKey, std::to_string(*s_unresolvedSaveTime));
    }
    if (!s_isResolved)
        return Check([description, reply](const std::string& body, int status) {
            // Asks again if the device has slept since the answer.
            if (status == HttpStatus::OK && s_newer.empty()) Send(description, reply);
            else reply(body, status);
        });
    s_hasUnsentChanges = std::exchange(s_isSaving, true);  // an older copy that is on its way might arrive last
    const auto answer = [reply, sent = Now(), orders = Profile<PurchaseData>().uncopied](const std::string& body,
                                                                                         int status) {
        s_isSaving = false;
        if (status == HttpStatus::OK) {
            s_lastConfirmed = sent;
            Profile<PurchaseData>().MarkCopied(orders);
        } else s_hasUnsentChanges = true;
        if (status >= HttpStatus::SERVER_ERROR) s_nextSave = RetryTime();
        reply(body, status);
    };
    BackupClient::Instance().Backup(PlayerProfile::Instance().MakeCloudCopy(), description, answer);
}

int64_t CloudCopy::LastPlayedTime() { return s_lastPlayedTime; }

void CloudCopy::Resolve() {
    s_isResolved = true;
    // The player may have left the question open for hours, and played on another device. So count from its copy.
    if (s_newer.empty()) s_lastConfirmed = Now();
    s_newer.clear();
    LocalStorage::Get().Delete(kUnresolvedKey);
}

void CloudCopy::Reset() {
    s_isResolved = s_isSaving = s_hasUnsentChanges = false;
    s_checks.clear();
    s_newer.clear();
    s_delayedSave.clear();
    s_unresolvedSaveTime.reset();
    s_nextSave = 0;
}

void CloudCopy::SendDelayed() {
    const bool isChoicePending = !s_newer.empty();  // the player must choose between this game and the newer copy
    if (!s_delayedSave.empty() && !isChoicePending && World::Get().clock.realNow >= s_nextSave)
        AutoSave(std::exchange(s_delayedSave, {}));
}

// The player may continue on another device, so send every change, not only those that AutoSave was called for.
void CloudCopy::SaveBeforeLeaving() {
    constexpr std::chrono::seconds kTimeout(1);
    if (s_isSaving) GameClient::WaitForReplies(kTimeout);
    if (s_delayedSave.empty() && s_hasUnsentChanges) s_delayedSave = "[Leave] Back up when the player leaves";
    if (s_delayedSave.empty()) return;
    SaveNow(std::exchange(s_delayedSave, {}));
    if (!s_checks.empty()) {  // without the answer, the copy could not be sent
        GameClient::WaitForReplies(3 * kTimeout);
        if (s_isResolved && !s_delayedSave.empty()) SaveNow(std::exchange(s_delayedSave, {}));
    }
    if (s_isSaving) GameClient::WaitForReplies(kTimeout);
}
static struct LeaveHandler : Engine::Tracked {
    LeaveHandler() {
        AppEvents::quit.Add<&LeaveHandler::Send>(this);
        AppEvents::pause.Add<&LeaveHandler::OnPause>(this);
        Section::changed.Add<&LeaveHandler::MarkChanged>(this);
    }
    void MarkChanged() { s_hasUnsentChanges = true; }
    void Send() { CloudCopy::SaveBeforeLeaving(); }
    void OnPause(bool isPaused) {
        if (isPaused) Send();
    }
} leaveHandler;

void CloudCopy::AutoSave(const std::string& description) {
    s_lastPlayedTime = 0;
    constexpr double kMinInterval = 10;
    const double now = World::Get().clock.realNow;
    if (now < s_nextSave) {
        s_delayedSave = description;
        return;
    }
    s_nextSave = now + kMinInterval;
    SaveNow(description);
}

void CloudCopy::SaveNow(const std::string& description) {
    BackupClient& client = BackupClient::Instance();
    if (!Profile<Progress>().HasWonMap(ConfigStatics::REQUIRED_MAP_TO_BACK_UP) || !client.IsSignedIn()) return;
    if (s_isSaving || !s_checks.empty() || !client.IsOnline()) {  // of two copies sent at once, the older one might win
        s_delayedSave = description;
        return;
    }
    Send(description, [description](const std::string&, int status) {
        if (!s_isResolved || status >= HttpStatus::SERVER_ERROR) s_delayedSave = description;
    });
}
