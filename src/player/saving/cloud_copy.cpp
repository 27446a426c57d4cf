#include "cloud_copy.h"

#include "base/app_events.h"
#include "base/game_clock.h"
#include "base/log.h"
#include "base/online/backup_client.h"
#include "base/online/game_client.h"
#include "base/online/wire/outside_json.h"
#include "base/settings.h"
#include "base/start_step.h"
#include "copy_stamp.h"
#include "design/config_statics.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/tutorial_data.h"

#include <nlohmann/json.hpp>

// Loading writes to the profile, too, and would make an old game look like the newest one. What counts is the last save
// before the first start that has settled nothing: he may have played without a network since, or left at the question.
static constexpr const char* kUnsettled = "time_saved_unsettled";
static std::optional<int64_t> s_savedBefore;
static int64_t s_playedBefore = 0;
static bool s_hasNews = false;  // since the last copy
static int64_t s_sure = 0;      // when the server last had nothing from elsewhere; a device may have slept since
static const StartStep remember(0, "time of the last save", [] {
    if (s_savedBefore) return;
    Settings& settings = Settings::Get();
    const std::string last = settings.GetString("time_last_saved"), moment = settings.GetString(kUnsettled, last);
    s_playedBefore = std::atoll(last.c_str());
    s_savedBefore = std::atoll(moment.c_str());
    if (s_savedBefore != 0) settings.SetString(kUnsettled, moment);
});

// A save from a time that is still to come says nothing about which game is newer: he chooses, unless both are from
// this device.
static bool MayBeNewer(const CopyStamp& copy) {
    const int64_t here = s_savedBefore.value_or(0);
    const bool isUnknown = here > GameClock::Instance().NowInSeconds();
    return here != 0 && !copy.IsFromHere() && (here < copy.LastTimeSaved() || isUnknown);
}

static std::optional<CopyStamp> OriginOf(const std::string& copy) {
    try {
        CopyStamp record;
        SavedFields::Read(OutsideJson::Read(copy).at(sectionType<CopyStamp>.cloud), record);
        return record;
    } catch (const std::exception& error) {
        Log::Error(std::string("[Cloud] The copy there is no saved game: ") + error.what());
        return {};
    }
}

void CloudCopy::Ask(std::function<void()> callback) {
    BackupClient& client = BackupClient::Instance();
    if (s_isSettled || s_isAsking || !client.IsSignedIn() || !client.IsOnline()) {
        if (callback) callback();
        return;
    }
    s_isAsking = true;
    client.Restore([callback](const std::string& body, int status) {
        if (std::exchange(s_isAsking, false) && status == 200) {
            const auto origin = body.empty() ? std::nullopt : OriginOf(body);
            const bool isNewcomer = !Profile<TutorialData>().HasCompletedFirstTutorial();
            if (origin && (isNewcomer || MayBeNewer(*origin))) s_newer = body;
            else Settle();
        }
        if (callback) callback();
    });
}

int64_t CloudCopy::PlayedBefore() { return s_playedBefore; }

void CloudCopy::Settle() {
    s_isSettled = true;
    s_sure = GameClock::Instance().NowInSeconds();
    s_newer.clear();
    Settings::Get().Delete(kUnsettled);
}

void CloudCopy::Forget() {
    s_isSettled = s_isAsking = s_isSaving = s_hasNews = false;
    s_newer.clear(), s_late.clear();
    s_savedBefore.reset();
    s_nextSave = 0;
}

void CloudCopy::CatchUp() {
    const bool isAsked = !s_newer.empty();  // which of the two games he wants
    if (!s_late.empty() && !isAsked && World::Get().clock.realNow >= s_nextSave) AutoSave(std::exchange(s_late, {}));
}

// He may go on elsewhere: what nobody asked to save, such as what he has bought, has to be there, too.
void CloudCopy::Leave() {
    constexpr std::chrono::seconds kPatience(1);
    if (s_isSaving) GameClient::DeliverAll(kPatience);
    if (s_late.empty() && s_hasNews) s_late = "[Leave] Back up when the player leaves";
    if (s_late.empty()) return;
    SaveNow(std::exchange(s_late, {}));
    if (s_isSaving || s_isAsking) GameClient::DeliverAll(kPatience);
}
static struct Leaving : Engine::Tracked {
    Leaving() {
        AppEvents::quit.Add<&Leaving::Send>(this), AppEvents::pause.Add<&Leaving::OnPause>(this);
        Section::changed.Add<&Leaving::Note>(this);
    }
    void Note() { s_hasNews = true; }
    void Send() { CloudCopy::Leave(); }
    void OnPause(bool isPaused) {
        if (isPaused) Send();
    }
} leaving;

void CloudCopy::AutoSave(const std::string& description) {
    s_playedBefore = 0;
    constexpr double kBetween = 10;
    const double now = World::Get().clock.realNow;
    if (now < s_nextSave) {
        s_late = description;
        return;
    }
    s_nextSave = now + kBetween;
    SaveNow(description);
}

void CloudCopy::SaveNow(const std::string& description) {
    BackupClient& client = BackupClient::Instance();
    if (!Profile<Progress>().HasWonMap(ConfigStatics::REQUIRED_MAP_TO_BACK_UP) || !client.IsSignedIn()) return;
    if (s_isSaving || !client.IsOnline()) {  // an older one might arrive last
        s_late = description;
        return;
    }
    constexpr int64_t kLong = 3600;
    const int64_t now = GameClock::Instance().NowInSeconds();
    if (s_isSettled && now - s_sure > kLong) {  // the game has stood open, and he may have played on elsewhere
        s_isSettled = false;
        s_savedBefore = s_sure;
        Settings::Get().SetString(kUnsettled, std::to_string(*s_savedBefore));
    }
    const auto save = [description] {
        if (!s_isSettled) {
            s_late = description;
            return;
        }
        s_isSaving = true, s_hasNews = false;
        BackupClient::Instance().Backup(PlayerProfile::Instance().GetDataCloud(), description,
                                        [description](const std::string&, int status) {
                                            constexpr int kNoAnswer = 500;
                                            s_isSaving = false;
                                            if (status == 200) s_sure = GameClock::Instance().NowInSeconds();
                                            else if (status >= kNoAnswer) s_late = description;
                                        });
    };
    if (s_isSettled) save();
    else Ask(save);
}
