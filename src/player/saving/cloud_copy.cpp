#include "cloud_copy.h"

#include "auto_saver.h"
#include "base/app_events.h"
#include "base/game_clock.h"
#include "base/local_storage.h"
#include "base/online/game_client.h"
#include "base/online/wire/data_encryption.h"
#include "base/start_step.h"
#include "base/timer.h"
#include "design/config_statics.h"
#include "known_copies.h"
#include "player/heroes/hero_equipment.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/shop/purchase_data.h"

static SavedCopy s_newer;
static std::string s_reason;  // for the next copy; empty: it can wait until the player leaves
static double s_nextSave = 0, s_nextCheck = 0;
static bool s_isSaving = false, s_isChecking = false, s_isCheckDue = false;
// Otherwise ask before sending: the server may be an older one, which replaces any copy, or have the last one already.
static bool s_canSendUnasked = false;

// With bad reception each try takes long, and keeps the radio of a phone awake.
static double RetryTime() { return World::Get().clock.realNow + 30; }

static constexpr const char* LAST_PLAYED = "last_played";  // in LocalStorage, in milliseconds
static void StorePlayTime() {
    LocalStorage::Get().SetLong(LAST_PLAYED, GameClock::ToMilliseconds(GameClock::Instance().Now()));
}

// Returns a fingerprint of what the player would miss on another device. Leaves out data that also changes while nobody
// plays, such as the quests of the day: that alone is no reason to ask there which game to keep. If the player gains
// something in such data, AutoSave changes LAST_PLAYED.
static std::string Fingerprint() {
    const LocalStorage& settings = LocalStorage::Get();
    std::string content = std::to_string(settings.GetLong(LAST_PLAYED)) + Profile<Progress>().StoredDocument() +
                          Profile<Money>().StoredDocument() + Profile<HeroEquipment>().StoredDocument() +
                          Profile<PurchaseData>().StoredDocument();
    // Only with these ids can another device get the gifts of answers that were lost.
    for (const std::string& request : settings.KeysWithPrefix(GameClient::UNANSWERED)) content += request;
    return HashHelper::HashSHA256(content);
}

static const StartStep rememberLastSave(0, "time of the last save", [] {  // by a version without LAST_PLAYED
    LocalStorage& settings = LocalStorage::Get();
    const int64_t saved = std::atoll(settings.GetString("time_last_saved").c_str());
    if (saved > 0 && !settings.Has(LAST_PLAYED)) settings.SetLong(LAST_PLAYED, 1000 * saved);
});
static const StartStep checkDamage(21, "copies", [] {  // after the profile
    // The server's copy may still have what damage has taken from this game.
    if (Section::wasRepaired || LocalStorage::Get().Has("save_lost")) KnownCopies::ForgetAll();
});

// ---- Asking for a newer copy

static void Check(const BackupClient::ReplyCallback& reply) {
    s_isChecking = true;
    const auto answer = [reply, known = KnownCopies().Tags()](const SavedCopy& copy, int status) {
        s_isChecking = false;
        KnownCopies copies;
        const bool isOutdated = known != copies.Tags();  // the player has chosen a game meanwhile, or a copy was sent
        if (isOutdated && reply) return Check(reply);
        s_canSendUnasked |= status == HttpStatus::NOT_MODIFIED;
        s_isCheckDue = isOutdated || (copy.tag.empty() && status != HttpStatus::NOT_MODIFIED);
        s_nextCheck = BackupClient::Instance().IsOnline() ? RetryTime() : 0;  // at once when the network is back
        if (!s_isCheckDue) s_newer = {};
        if (copy.tag.empty() || copy.tag == copies.StoredTag()) {
            if (s_reason.empty()) s_reason = "[Check] Back up what the server lacks";  // since an earlier start
        } else if (!s_isCheckDue) {
            const bool isEmpty = status != HttpStatus::OK || copy.document.empty();  // none yet, or a damaged one
            if (isEmpty || copies.Contains(copy)) copies.SetStored(copy.tag);
            else s_newer = copy;
        }
        if (reply) reply(copy.document, status);
    };
    BackupClient::Instance().Restore(KnownCopies().StoredTag(), answer);
}

static bool IsBusy() { return s_isSaving || s_isChecking; }

void CloudCopy::CheckForNewer() {
    const BackupClient& client = BackupClient::Instance();
    s_isCheckDue = true;
    if (!IsBusy() && World::Get().clock.realNow >= s_nextCheck && client.IsSignedIn() && client.IsOnline()) Check({});
}

bool CloudCopy::IsChecking() { return s_isChecking; }
const SavedCopy& CloudCopy::NewerCopy() { return s_newer; }

void CloudCopy::Resolve(const SavedCopy& copy) {
    KnownCopies().SetStored(copy.tag);
    s_newer = {};
    s_reason = "[Cloud] Back up the game that the player has kept";
    s_nextSave = 0;
    s_isCheckDue = true, s_nextCheck = 0;  // the question may have stood for hours
}

bool CloudCopy::Restore(const SavedCopy& copy) {
    // The game must never know a copy that it does not contain, even if it is killed in between.
    const LocalStorage::Transaction transaction;
    // Requests without an answer come along, and the copy lacks them.
    const bool isComplete = LocalStorage::Get().KeysWithPrefix(GameClient::UNANSWERED).empty();
    if (!PlayerProfile::Instance().RestoreCloudCopy(copy.document)) return false;
    if (AutoSaver* saver = AutoSaver::Instance()) saver->SaveMarked();
    StorePlayTime();
    KnownCopies::ForgetAll();
    KnownCopies().SetStored(copy.tag, isComplete ? Fingerprint() : "");
    s_newer = {};
    s_isCheckDue = true, s_nextCheck = 0;
    return true;
}

// ---- Sending copies

bool CloudCopy::IsDue() {
    return Profile<Progress>().HasWonMap(ConfigStatics::REQUIRED_MAP_TO_BACK_UP) &&
           KnownCopies().StoredContent() != Fingerprint();
}

static void ReplaceKnownCopy(const std::string& description, const BackupClient::ReplyCallback& reply) {
    BackupClient& client = BackupClient::Instance();
    const std::string known = KnownCopies().Tags();
    std::string packed, tag;
    {
        // What the copy contains is stored with its tag. Otherwise the game could be killed, know the copy at the next
        // start, and replace it without having its progress.
        const LocalStorage::Transaction transaction;
        if (AutoSaver* saver = AutoSaver::Instance()) saver->SaveMarked();
        PlayerProfile::Instance().StoreSaveTime();
        packed = client.Pack(PlayerProfile::Instance().MakeCloudCopy());
        tag = HashHelper::EntityTag(packed);
        KnownCopies().AddSent(tag, Fingerprint());
    }
    s_isSaving = true;
    const auto answer = [reply, tag](const std::string& body, int status) {
        s_isSaving = false;
        if (status == HttpStatus::OK) {
            KnownCopies copies;  // without the tag if the player has opened another game meanwhile
            if (copies.Contains({"", tag})) copies.SetStored(tag);
            s_isCheckDue = false;
            s_nextCheck = RetryTime();
        } else s_canSendUnasked = false;
        if (status != HttpStatus::PRECONDITION_FAILED) return reply(body, status);
        Check([reply, body, status](const std::string&, int) { reply(body, status); });
    };
    client.Backup(packed, description, known, answer);
}

void CloudCopy::Send(const std::string& description, const BackupClient::ReplyCallback& reply) {
    if (s_canSendUnasked) return ReplaceKnownCopy(description, reply);
    Check([description, reply](const std::string& body, int status) {
        if (s_isCheckDue || !s_newer.document.empty()) reply(body, status);
        else if (description == BackupClient::BY_HAND || IsDue()) ReplaceKnownCopy(description, reply);
        else reply("", HttpStatus::OK);  // the server has got the last copy although its answer was lost
    });
}

int64_t CloudCopy::LastPlayedTime() { return LocalStorage::Get().GetLong(LAST_PLAYED) / 1000; }

void CloudCopy::Reset() {
    s_newer = {};
    s_reason.clear();
    s_nextSave = s_nextCheck = 0;
    s_isSaving = s_isChecking = s_isCheckDue = s_canSendUnasked = false;
}

void CloudCopy::AutoSave(const std::string& description) {
    StorePlayTime();
    s_reason = description;
    SendDue();
}

void CloudCopy::SendDue() {
    constexpr double kMinInterval = 10;
    const BackupClient& client = BackupClient::Instance();
    const double now = World::Get().clock.realNow;
    const bool canSend = client.IsSignedIn() && client.IsOnline() && s_newer.document.empty() && !IsBusy();
    if (s_reason.empty() || now < s_nextSave || !canSend) return;
    if (!IsDue()) return s_reason.clear();
    s_nextSave = now + kMinInterval;
    Send(s_reason, [](const std::string&, int status) {
        if (status != HttpStatus::OK) s_nextSave = RetryTime();
    });
}

// The player may continue on another device, so send every change, not only those that AutoSave was called for.
void CloudCopy::SaveBeforeLeaving() {
    constexpr std::chrono::seconds kPatience(1);
    if (AutoSaver* saver = AutoSaver::Instance()) saver->SaveMarked();
    if (s_reason.empty()) s_reason = "[Leave] Back up when the player leaves";
    if (IsBusy()) GameClient::WaitForReplies(kPatience);  // for an earlier copy
    if (IsBusy()) return;
    s_nextSave = 0;
    SendDue();
    if (IsBusy()) GameClient::WaitForReplies(kPatience);
}

static struct CopyEvents : Engine::Tracked {
    CopyEvents() {
        AppEvents::quit.Add<&CopyEvents::Send>(this);
        AppEvents::pause.Add<&CopyEvents::OnPause>(this);
        AppEvents::focus.Add<&CopyEvents::OnFocus>(this);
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
    void Send() { CloudCopy::SaveBeforeLeaving(); }
    void OnPause(bool isPaused) {
        if (isPaused) Send();
    }
} copyEvents;
