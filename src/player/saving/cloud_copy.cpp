#include "cloud_copy.h"

#include "auto_saver.h"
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

static SavedCopy s_newer;
static std::string s_delayedSave;
static double s_nextSave = 0, s_nextCheck = 0;
static bool s_isSaving = false, s_isChecking = false, s_isCheckDue = false;
static bool s_hasUnsentChanges = false;  // since the last copy
static bool s_comparesTags = false;      // the server does; older ones replace any copy
static int64_t s_lastPlayedTime = 0;

// With bad reception each try takes long, and keeps the radio of a phone awake.
static double RetryTime() { return World::Get().clock.realNow + 30; }

// Key in LocalStorage: describes the last important change until a server has a copy with it, even after a restart.
// A start without such a change sends nothing, or other devices would ask about a copy that has no progress.
static constexpr const char* UNSENT = "unsent_change";

// ---- The copies that the game knows

// Key prefix in LocalStorage, followed by the server's name. The value lists the tags of the copies that the next one
// may replace, the latest first. This game contains them, or the player has decided against them.
static const std::string KNOWN_COPIES = "known_copies/";
static const std::string NO_COPY = HashHelper::EntityTag("");  // of a server that has none yet
static const size_t TAG_SIZE = NO_COPY.size() + 1;             // with a comma

static std::string KnownKey() { return KNOWN_COPIES + BackupClient::Instance().ServerName(); }
static std::string KnownTags() { return LocalStorage::Get().GetString(KnownKey(), NO_COPY); }
static void SetKnownTags(const std::string& tags) { LocalStorage::Get().SetString(KnownKey(), tags); }
static std::vector<std::string> KnownServers() { return LocalStorage::Get().KeysWithPrefix(KNOWN_COPIES); }
static void ForgetCopies() {
    for (const std::string& key : KnownServers()) LocalStorage::Get().Delete(key);
    SetKnownTags(NO_COPY);
}

static const StartStep rememberLastSave(0, "time of the last save", [] {
    if (s_lastPlayedTime == 0) s_lastPlayedTime = std::atoll(LocalStorage::Get().GetString("time_last_saved").c_str());
});
static const StartStep prepareCopies(21, "copies", [] {  // after the profile
    if (s_delayedSave.empty()) s_delayedSave = LocalStorage::Get().GetString(UNSENT);
    // The server's copy may still have what damage has taken from this game.
    if (Section::wasRepaired || LocalStorage::Get().Has("save_lost")) ForgetCopies();
});

// Older versions of the game remembered no tags, only when a server had received their last copy.
static bool WasSentBeforeUpdate(const SavedCopy& copy) {
    const bool isNewPlayer = !Profile<TutorialData>().HasCompletedFirstTutorial();  // continues any saved game
    if (isNewPlayer || !KnownServers().empty()) return false;
    CopyStamp stamp;
    try {
        SavedFields::Read(UntrustedJson::Parse(copy.document).at(sectionType<CopyStamp>.cloud), stamp);
    } catch (const std::exception& error) {
        Log::Error(std::string("[Cloud] The server's copy is not a saved game: ") + error.what());
        return false;
    }
    const int64_t received = std::atoll(LocalStorage::Get().GetString("time_backup").c_str());
    return stamp.IsFromThisDevice() && stamp.LastTimeSaved() <= received;
}

// ---- Asking for a newer copy

static void HandleCopy(const SavedCopy& copy) {
    const std::string tags = KnownTags();
    s_newer = {};
    if (tags.find(copy.tag) != tags.npos) return;
    if (copy.document.empty() || WasSentBeforeUpdate(copy)) SetKnownTags(copy.tag + "," + tags);
    else s_newer = copy;
}

static void Check(const BackupClient::ReplyCallback& reply) {
    s_isChecking = true;
    BackupClient::Instance().Restore(KnownTags(), [reply, known = KnownTags()](const SavedCopy& copy, int status) {
        const bool isOutdated = known != KnownTags();  // the player has chosen a game meanwhile, or a copy was sent
        s_isChecking = false;
        s_comparesTags |= status == HttpStatus::NOT_MODIFIED;
        if (isOutdated && reply) return Check(reply);
        s_isCheckDue = isOutdated || (status != HttpStatus::OK && status != HttpStatus::NOT_MODIFIED);
        s_nextCheck = BackupClient::Instance().IsOnline() ? RetryTime() : 0;  // at once when the network is back
        if (status == HttpStatus::NOT_MODIFIED) s_newer = {};
        else if (!s_isCheckDue) HandleCopy(copy);
        if (reply) reply(copy.document, status);
    });
}

void CloudCopy::CheckForNewer() {
    const BackupClient& client = BackupClient::Instance();
    const bool isBusy = s_isSaving || s_isChecking || World::Get().clock.realNow < s_nextCheck;
    s_isCheckDue = true;
    if (!isBusy && client.IsSignedIn() && client.IsOnline()) Check({});
}

bool CloudCopy::IsChecking() { return s_isChecking; }
const SavedCopy& CloudCopy::NewerCopy() { return s_newer; }

void CloudCopy::Resolve(const SavedCopy& copy) {
    SetKnownTags(copy.tag);
    s_newer = {};
    s_isCheckDue = true, s_nextCheck = 0;  // the question may have stood for hours
}

bool CloudCopy::Restore(const SavedCopy& copy) {
    // The game must never know a copy that it does not contain, even if it is killed in between.
    const LocalStorage::Transaction transaction;
    if (!PlayerProfile::Instance().RestoreCloudCopy(copy.document)) return false;
    ForgetCopies();
    s_delayedSave.clear(), LocalStorage::Get().Delete(UNSENT);  // of the replaced game
    Resolve(copy);
    return true;
}

// ---- Sending copies

static void ReplaceKnownCopy(const std::string& description, const BackupClient::ReplyCallback& reply) {
    const std::string known = KnownTags();
    BackupClient& client = BackupClient::Instance();
    std::string packed, tag;
    {
        // What the copy contains is stored with its tag. Otherwise the game could be killed, know the copy at the next
        // start, and replace it without having its progress.
        const LocalStorage::Transaction transaction;
        if (AutoSaver* saver = AutoSaver::Instance()) saver->SaveMarked();
        PlayerProfile::Instance().StoreSaveTime();
        packed = client.Pack(PlayerProfile::Instance().MakeCloudCopy());
        tag = HashHelper::EntityTag(packed);
        // If many copies get no answer, the latest tag makes room: the server probably still has an older copy.
        constexpr size_t kMaxTags = 30;
        SetKnownTags(tag + "," + known.substr(known.size() < kMaxTags * TAG_SIZE ? 0 : TAG_SIZE));
    }
    s_isSaving = true, s_hasUnsentChanges = false;
    const auto answer = [reply, tag](const std::string& body, int status) {
        s_isSaving = false;
        if (status == HttpStatus::OK) {
            const std::string tags = KnownTags();
            const size_t found = tags.find(tag);  // missing if the player has opened another game meanwhile
            constexpr size_t kKept = 20;          // the server's owner may restore an older database
            if (found != tags.npos) SetKnownTags(tags.substr(0, found + kKept * TAG_SIZE - 1));
            if (s_delayedSave.empty()) LocalStorage::Get().Delete(UNSENT);
            s_isCheckDue = false;
            s_nextCheck = RetryTime();
        } else s_hasUnsentChanges = true;
        if (status != HttpStatus::PRECONDITION_FAILED) return reply(body, status);
        Check([reply, body, status](const std::string&, int) { reply(body, status); });
    };
    client.Backup(packed, description, known, answer);
}

void CloudCopy::Send(const std::string& description, const BackupClient::ReplyCallback& reply) {
    if (s_comparesTags) return ReplaceKnownCopy(description, reply);
    Check([description, reply](const std::string& body, int status) {
        if (s_isCheckDue || !s_newer.document.empty()) reply(body, status);
        else ReplaceKnownCopy(description, reply);
    });
}

int64_t CloudCopy::LastPlayedTime() { return s_lastPlayedTime; }

void CloudCopy::Reset() {
    s_newer = {};
    s_delayedSave.clear();
    s_nextSave = s_nextCheck = 0;
    s_lastPlayedTime = 0;
    s_isSaving = s_isChecking = s_isCheckDue = s_hasUnsentChanges = s_comparesTags = false;
}

void CloudCopy::AutoSave(const std::string& description) {
    s_lastPlayedTime = GameClock::Instance().NowInSeconds();
    s_delayedSave = description;
    LocalStorage::Get().SetString(UNSENT, description);
    SendDelayed();
}

void CloudCopy::SendDelayed() {
    constexpr double kMinInterval = 10;
    const double now = World::Get().clock.realNow;
    if (s_delayedSave.empty() || now < s_nextSave) return;
    s_nextSave = now + kMinInterval;
    SaveNow(std::exchange(s_delayedSave, {}));
}

void CloudCopy::SaveNow(const std::string& description) {
    const BackupClient& client = BackupClient::Instance();
    if (!Profile<Progress>().HasWonMap(ConfigStatics::REQUIRED_MAP_TO_BACK_UP) || !client.IsSignedIn()) return;
    if (!s_newer.document.empty() || !client.IsOnline()) {
        s_delayedSave = description;
        return;
    }
    Send(description, [description](const std::string&, int status) {
        const bool isRefused = status == HttpStatus::PRECONDITION_FAILED || !s_newer.document.empty();
        const bool hasFailed = status >= HttpStatus::SERVER_ERROR;
        if (hasFailed) s_nextSave = RetryTime();
        if (isRefused || hasFailed) s_delayedSave = description;
    });
}

// The player may continue on another device, so send every change, not only those that AutoSave was called for.
void CloudCopy::SaveBeforeLeaving() {
    if (s_delayedSave.empty() && s_hasUnsentChanges) s_delayedSave = "[Leave] Back up when the player leaves";
    if (!s_delayedSave.empty()) SaveNow(std::exchange(s_delayedSave, {}));
    if (s_isSaving || s_isChecking) GameClient::WaitForReplies(std::chrono::seconds(1));
}
static struct CopyEvents : Engine::Tracked {
    CopyEvents() {
        AppEvents::quit.Add<&CopyEvents::Send>(this);
        AppEvents::pause.Add<&CopyEvents::OnPause>(this);
        AppEvents::focus.Add<&CopyEvents::OnFocus>(this);
        Section::changed.Add<&CopyEvents::MarkChanged>(this);
        Timer::Resumed.Add<&CopyEvents::OnWake>(this);
        Timer::SecondPassed.Add<&CopyEvents::OnSecond>(this);
    }
    void OnWake() {
        s_nextCheck = 0;
        CloudCopy::CheckForNewer();
    }
    void OnFocus(bool isGained) {
        if (isGained) CloudCopy::CheckForNewer();
    }
    void OnSecond() {
        if (s_isCheckDue) CloudCopy::CheckForNewer();
    }
    void MarkChanged() { s_hasUnsentChanges = true; }
    void Send() { CloudCopy::SaveBeforeLeaving(); }
    void OnPause(bool isPaused) {
        if (isPaused) Send();
    }
} copyEvents;
