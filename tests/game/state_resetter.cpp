#include "base/achievement_service.h"
#include "base/ad_service.h"
#include "base/badges.h"
#include "base/build_settings.h"
#include "base/game_clock.h"
#include "base/launch_options.h"
#include "base/local_storage.h"
#include "base/log.h"
#include "base/online/backup_client.h"
#include "base/online/event_schedule.h"
#include "base/online/game_client.h"
#include "base/payment_service.h"
#include "base/random.h"
#include "base/sharing_service.h"
#include "battle/rules/challenge_rules.h"
#include "design/remote_values.h"
#include "design/table.h"
#include "features/cup/cup_score_tracker.h"
#include "features/cup/cup_service.h"
#include "features/trials/trial_heroes.h"
#include "features/worldmap/hub_hooks.h"
#include "player/player_service.h"
#include "player/profile.h"
#include "player/saving/cloud_copy.h"
#include "player/saving/version_check.h"
#include "screens/remembered_index.h"

#include <gtest/gtest.h>

#include <filesystem>

// Tests run far from midnight and the end of the week, which change what a player has, unless they set the time.
static std::chrono::milliseconds TimeUntilWednesdayNoon() {
    using namespace std::chrono;
    const auto now = floor<milliseconds>(system_clock::now());
    return floor<weeks>(now) + days(6) + hours(12) - now;  // the epoch was a Thursday
}

// Resets all global state, so that each test starts like the program, whatever ran before in the same process.
class StateResetter : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        Table::folder = CONTENT "/tables";
        LaunchOptions::Get() = {};
        Random::Seed(1);  // makes failures repeatable
        Log::isInfoEnabled = true;
        GameClock::deviceOffset = TimeUntilWednesdayNoon();
        PaymentService::current = nullptr, AdService::current = nullptr, AchievementService::current = nullptr;
        SharingService::current = nullptr;
        GameClient::Close(), BackupClient::SetInstance(nullptr);
        GameClock::Reset(), BuildSettings::Reset(), RemoteValues::Reset();
        VersionCheck::Reset(), PlayerService::Reset();
        CupScoreTracker::Reset(), CupService::Reset(), TrialHeroes::Reset(), ChallengeRules::Reset();
        CloudCopy::Reset(), PlayerProfile::Unload();
        EventSchedule::Reset();
        LocalStorage::WriteFailed.Clear();  // a start step adds a popup, which needs a program
        for (int type = 0; type < int(BadgeType::None); ++type) Badges::Set(BadgeType(type), 0);
        Section::wasRepaired = false;
        RememberedIndex::forgetAll.Raise();
        HubHooks::areDailyPopupsBlocked = HubHooks::hasNewMap = HubHooks::hasRefreshedAll = false;
    }
};
static const bool isRegistered = [] {
    namespace fs = std::filesystem;
    while (!fs::exists(CONTENT "/tables") && fs::current_path().has_relative_path())  // for a start in a subfolder
        fs::current_path("..");
    testing::UnitTest::GetInstance()->listeners().Append(new StateResetter);
    return true;
}();
