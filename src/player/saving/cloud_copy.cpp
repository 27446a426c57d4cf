#include "cloud_copy.h"

#include "base/app_events.h"
#include "base/game_clock.h"
#include "base/local_storage.h"
#include "base/log.h"
#include "base/online/game_client.h"
#include "base/online/wire/untrusted_json.h"
#include "base/start_step.h"
#include "base/timer.h"
#include "copy_stamp.h"
#include "design/config_statics.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/tutorial_data.h"

#include <nlohmann/json.hpp>

// The time of the last copy that this device knows, or of its last save if it has not asked the server yet. Copies that
// other devices have made since then are newer than this device's game. Later saves do not count: loading a profile
// also saves it, which would make an old game look like the newest one.
static constexpr const char* kKnownTimeKey = "time_saved_unsettled";
static std::optional<int64_t> s_knownTime;
static int64_t s_lastPlayedTime = 0;
static std::string s_newer, s_delayedSave;
static std::vector<BackupClient::ReplyCallback> s_checks;  // wait for the reply to the same request
static double s_nextSave = 0;
static bool s_isSaving = false, s_hasUnsentChanges = false;  // unsent: since the last copy

// When to ask again for a newer copy. Each failure doubles the pause, so that a broken server is not flooded.
static constexpr double kNever = std::numeric_limits<double>::infinity();
static double s_nextCheck = kNever, s_checkDelay = 0;

static int64_t Now() { return GameClock::Instance().NowInSeconds(); }
static void SetKnownTime(int64_t time) {
    s_knownTime = time;
    LocalStorage::Get().SetString(kKnownTimeKey, std::to_string(time));
}
static const StartStep rememberLastSave(0, "time of the last save", [] {
    if (s_knownTime) return;
    const std::string last = LocalStorage::Get().GetString("time_last_saved");
    s_lastPlayedTime = std::atoll(last.c_str());
    s_knownTime = std::atoll(LocalStorage::Get().GetString(kKnownTimeKey, last).c_str());
    if (*s_knownTime != 0) SetKnownTime(*s_knownTime);
});

// Whether the server's copy may be newer than this device's game. A time in the future says nothing, so then the player
// must choose, unless the copy is from this device.
static bool MayBeNewer(const CopyStamp& copy) {
    const int64_t known = s_knownTime.value_or(0);
    return known != 0 && !copy.IsFromThisDevice() && (known < copy.LastTimeSaved() || known > Now());
}

static std::optional<CopyStamp> ReadStamp(const std::string& copy) {
    if (copy.empty()) return {};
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

static void Check(const BackupClient::ReplyCallback& reply) {
    s_checks.push_back(reply);
    if (s_checks.size() > 1) return;
    BackupClient::Instance().Restore([asked = Now()](const std::string& body, int status) {
        const auto checks = std::exchange(s_checks, {});
        if (checks.empty()) return;  // after a Reset
        if (status != HttpStatus::OK) {
            constexpr double kMinDelay = 2, kMaxDelay = 60;
            s_nextSave = RetryTime();
            s_checkDelay = std::clamp(2 * s_checkDelay, kMinDelay, kMaxDelay);
            s_nextCheck = World::Get().clock.realNow + s_checkDelay;
        } else {
            const auto stamp = ReadStamp(body);
            const bool isNewPlayer = !Profile<TutorialData>().HasCompletedFirstTutorial();
            const bool isNewer = stamp && (isNewPlayer || MayBeNewer(*stamp));
            s_newer = isNewer ? body : "";
            if (!isNewer) SetKnownTime(asked);
            const bool isOutdated = !isNewer && !CloudCopy::IsResolved();  // the device has slept since the question
            s_nextCheck = isOutdated ? 0 : kNever;
            s_checkDelay = 0;
        }
        for (const auto& callback : checks) callback(body, status);
    });
}

bool CloudCopy::IsResolved() {
    constexpr int64_t kMaxAge = 60;  // too short to win a battle on another device
    return s_newer.empty() && std::abs(Now() - s_knownTime.value_or(0)) <= kMaxAge;
}
const std::string& CloudCopy::NewerCopy() { return s_newer; }

void CloudCopy::CheckForNewer(std::function<void()> callback) {
    const BackupClient& client = BackupClient::Instance();
    const auto reply = [callback](const std::string&, int) {
        if (callback) callback();
    };
    if (!IsResolved()) s_nextCheck = 0;  // until there is an answer
    if (IsResolved() || !client.IsSignedIn() || !client.IsOnline()) reply("", 0);
    else Check(reply);
}

void CloudCopy::Send(const std::string& description, const BackupClient::ReplyCallback& reply) {
    if (!IsResolved())
        return Check([description, reply](const std::string& body, int status) {
            // Asks again if the device has slept since the answer.
            if (status == HttpStatus::OK && s_newer.empty()) Send(description, reply);
            else reply(body, status);
        });
    s_hasUnsentChanges = std::exchange(s_isSaving, true);  // an older copy that is on its way might arrive last
    PlayerProfile::Instance().StoreSaveTime();  // the copy contains it, so that other devices notice the copy
    const auto answer = [reply, sent = Now()](const std::string& body, int status) {
        s_isSaving = false;
        if (status == HttpStatus::OK) SetKnownTime(sent);
        else s_hasUnsentChanges = true;
        if (status >= HttpStatus::SERVER_ERROR) s_nextSave = RetryTime();
        reply(body, status);
    };
    BackupClient::Instance().Backup(PlayerProfile::Instance().MakeCloudCopy(), description, answer);
}

int64_t CloudCopy::LastPlayedTime() { return s_lastPlayedTime; }

void CloudCopy::Resolve(const std::string& copy) {
    const auto stamp = ReadStamp(copy);
    s_newer.clear();
    SetKnownTime(stamp ? stamp->LastTimeSaved() : Now());
    CheckForNewer();
}

void CloudCopy::Reset() {
    s_isSaving = s_hasUnsentChanges = false;
    s_checks.clear();
    s_newer.clear();
    s_delayedSave.clear();
    s_knownTime.reset();
    s_nextSave = s_checkDelay = 0;
    s_nextCheck = kNever;
}

static void SaveInTurn(const std::string& description) {
    constexpr double kMinInterval = 10;
    const double now = World::Get().clock.realNow;
    if (now < s_nextSave) {
        s_delayedSave = description;
        return;
    }
    s_nextSave = now + kMinInterval;
    CloudCopy::SaveNow(description);
}

void CloudCopy::AutoSave(const std::string& description) {
    s_lastPlayedTime = Now();
    SaveInTurn(description);
}

void CloudCopy::SendDelayed() {
    const bool isChoicePending = !s_newer.empty();  // the player must choose between this game and the newer copy
    if (!s_delayedSave.empty() && !isChoicePending) SaveInTurn(std::exchange(s_delayedSave, {}));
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
        if (IsResolved() && !s_delayedSave.empty()) SaveNow(std::exchange(s_delayedSave, {}));
    }
    if (s_isSaving) GameClient::WaitForReplies(kTimeout);
}
static struct CopyEvents : Engine::Tracked {
    CopyEvents() {
        AppEvents::quit.Add<&CopyEvents::Send>(this);
        AppEvents::pause.Add<&CopyEvents::OnPause>(this);
        Section::changed.Add<&CopyEvents::MarkChanged>(this);
        Timer::Resumed.Add<&CopyEvents::OnWake>(this);
        Timer::SecondPassed.Add<&CopyEvents::OnSecond>(this);
    }
    // The player may have continued on another device meanwhile, unless the copies never leave this one.
    void OnWake() {
        if (!BackupClient::Instance().IsLocal()) s_nextCheck = s_checkDelay = 0;
    }
    void OnSecond() {
        if (s_checks.empty() && World::Get().clock.realNow >= s_nextCheck) CloudCopy::CheckForNewer();
    }
    void MarkChanged() { s_hasUnsentChanges = true; }
    void Send() { CloudCopy::SaveBeforeLeaving(); }
    void OnPause(bool isPaused) {
        if (isPaused) Send();
    }
} copyEvents;

void CloudCopy::SaveNow(const std::string& description) {
    BackupClient& client = BackupClient::Instance();
    if (!Profile<Progress>().HasWonMap(ConfigStatics::REQUIRED_MAP_TO_BACK_UP) || !client.IsSignedIn()) return;
    if (s_isSaving || !s_checks.empty() || !client.IsOnline()) {  // of two copies sent at once, the older one might win
        s_delayedSave = description;
        return;
    }
    Send(description, [description](const std::string&, int status) {
        if (!IsResolved() || status >= HttpStatus::SERVER_ERROR) s_delayedSave = description;
    });
}
