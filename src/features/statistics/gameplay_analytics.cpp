#include "gameplay_analytics.h"

#include "analytics_log.h"
#include "base/build_settings.h"
#include "base/kest_analytics.h"
#include "base/local_storage.h"
#include "base/start_step.h"
#include "base/types/names.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "design/config_data.h"
#include "features/cup/cup_data.h"
#include "features/worldmap/hub_hooks.h"
#include "hud/after_battle.h"
#include "player/ads_data.h"
#include "player/analytics_data.h"
#include "player/mine_data.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/saving/version_check.h"
#include "player/shop/payments.h"
#include "player/shop/purchases.h"
#include "player/user_info.h"
#include "screens/video_ads.h"

#include <SDL_render.h>

#include <algorithm>

REGISTER_COMPONENT(GameplayAnalytics)

static void Report(const std::string& name, const KestAnalytics::Details& details = {}) {
    if (!BuildSettings::Instance().isTest) KestAnalytics::LogEvent(name, details);
}

static DifficultyType DifficultyOf(const BattleSetup& battle) {
    return battle.mode == GameMode::CHALLENGE ? DifficultyType::HELL : battle.difficulty;
}

// Only every fifth map is reported on normal, and every twentieth on nightmare.
static void ReportStage(const std::string& what) {
    const BattleSetup& battle = Battle::Current().setup;
    const int number = battle.mapId + 1;
    const DifficultyType difficulty = battle.difficulty;
    if (battle.mode != GameMode::CAMPAIGN || difficulty == DifficultyType::HELL) return;
    const bool isNormal = difficulty == DifficultyType::NORMAL;
    if (number % (isNormal ? 5 : 20) == 0)
        Report("af_" + what + "_stage_" + std::to_string(number) + (isNormal ? "_normal" : "_nightmare"));
}

// Reports the device's graphics once, at the first start after the player has allowed the log.
static void ReportDevice() {
    constexpr const char* kReportedKey = "check_support_texture";
    SDL_RendererInfo device;
    if (LocalStorage::Get().GetInt(kReportedKey) > 0 || !AnalyticsLog::IsAllowed() ||
        SDL_GetRenderDriverInfo(0, &device) != 0)
        return;
    for (Uint32 i = 0; i < device.num_texture_formats; ++i)
        KestAnalytics::LogEvent("texture_format",
                                {{"texture_format", SDL_GetPixelFormatName(device.texture_formats[i])}});
    KestAnalytics::LogEvent("graphics_device_type", {{"graphics_device_type", device.name}});
    LocalStorage::Get().SetInt(kReportedKey, 1);
}

static void ReportHeroes() {
    const BattleSetup& battle = Battle::Current().setup;
    const std::string mode = NameInRange<GameMode, int(GameMode::NONE)>(battle.mode);
    const std::string difficulty = NameInRange<DifficultyType, int(DifficultyType::HELL)>(battle.difficulty);
    for (const int hero : battle.heroes) {
        KestAnalytics::LogEvent("select_hero", {{"hero_id", hero}, {"game_mode", mode}, {"dificulty", difficulty}});
        if (battle.mode == GameMode::HERO_TRIAL) KestAnalytics::LogEvent("herotrial_play", {{"hero_id", hero}});
    }
}

void GameplayAnalytics::OnReplaying(const BattleResult* battle) {
    enum { WON, LOST, LEFT };
    const BattleSetup& setup = Battle::Current().setup;
    ReportStage("retry");
    if (setup.mode == GameMode::TOURNAMENT) {
        const int wave = Battle::Current().plan.StartedWaves();
        return KestAnalytics::LogEvent("replay_tournament", {{"wave", wave}, {"state", LEFT}});
    }
    if (setup.mode == GameMode::HERO_TRIAL) {
        const auto& heroes = setup.heroes;
        const int hero = heroes.empty() ? -1 : heroes.front();
        return KestAnalytics::LogEvent("replay_trial", {{"id", setup.mapId}, {"hero_id", hero}, {"state", LEFT}});
    }
    const int state = !battle ? LEFT : battle->isVictory ? WON : LOST;
    KestAnalytics::LogEvent("replay_campaign",
                            {{"id", setup.mapId},
                             {"game_mode", NameInRange<GameMode, int(GameMode::NONE)>(setup.mode)},
                             {"dificulty", NameInRange<DifficultyType, int(DifficultyType::HELL)>(setup.difficulty)},
                             {"state", state}});
}

void GameplayAnalytics::OnStart() {
    AfterBattle::Replaying.Add<&GameplayAnalytics::OnReplaying>(this);
    BattleEvents::StartGame.Add<&GameplayAnalytics::OnStartGame>(this);
    BattleEvents::FinishGame.Add<&GameplayAnalytics::OnFinishGame>(this);
    Money::VipChanged.Add<&GameplayAnalytics::OnVipChanged>(this);
    VideoAds::Watched.Add<&GameplayAnalytics::OnWatched>(this);
    Purchases::Paid.Add<&GameplayAnalytics::OnPaid>(this);
    ReportDevice();
    Report("af_session", {{"af_count", "1"}});
}

static int WatchedVideos() { return LocalStorage::Get().GetInt("reward_video_count"); }

void GameplayAnalytics::ReportPlayer() {
    KestAnalytics::LogEvent("login", {{"method", "Guest"}, {"id", Profile<UserInfo>().tokenId}});
    Profile<AnalyticsData>().ReportAll();
    AnalyticsData::ReportFurthestMap();
    KestAnalytics::SetProperty("hero_achieve", Profile<Progress>().CountUnlockedHeroes());
    KestAnalytics::SetProperty("iap_count", Profile<Payments>().Count());
    KestAnalytics::LogVipProperty(int(Profile<Money>().VipLevel()));
    KestAnalytics::LogEvent("crystalmine_lv", {{"level", Profile<MineData>().Level()}});
    if (WatchedVideos() > 9 || Profile<Payments>().Count() > 0) Report("10_ads_or_1_iap");
}

// Only once after the game was started: a change of language runs the start steps again.
static const StartStep player(95, "player's statistics", [] {
    if (VersionCheck::Instance().profileLoads == 1) GameplayAnalytics::ReportPlayer();
});

static void ReportCupBattle() {
    constexpr const char* kReportedKey = "first_tournament";
    Report("af_tournament_start", {{"af_count", "0"}});
    if (Profile<CupData>().bestScore > 0 || LocalStorage::Get().GetInt(kReportedKey) > 0) return;
    for (const char* step : {"first_tournament", "af_first_tournament"}) Report(step);
    LocalStorage::Get().SetInt(kReportedKey, 1);
}

void GameplayAnalytics::OnStartGame() {
    const BattleSetup& battle = Battle::Current().setup;
    ReportHeroes();
    const GameMode mode = battle.mode;
    const std::string map = std::to_string(battle.mapId);
    if (mode == GameMode::TOURNAMENT) ReportCupBattle();
    if (mode != GameMode::CAMPAIGN && mode != GameMode::CHALLENGE) return;

    const DifficultyType difficulty = DifficultyOf(battle);
    KestAnalytics::LogStageStart(battle.mapId, difficulty);
    if (difficulty == DifficultyType::HELL) Report("af_map_start_hell", {{"map", map}});
    else if (difficulty == DifficultyType::NIGHTMARE) Report("af_map_start_nightmare", {{"af_map", map}});
    else {
        Report("map_start_normal", {{"af_map", map}});
        Report("start_normal_" + map);
    }
    ReportStage("start");

    Profile<AnalyticsData>().CountStartedBattle();
}

void GameplayAnalytics::OnFinishGame(bool isVictory) {
    const BattleSetup& battle = Battle::Current().setup;
    if (!isVictory) return ReportStage("flailed");
    if (battle.mode == GameMode::HERO_TRIAL) return Report("af_pass_hero_trial");
    if (battle.mode != GameMode::CAMPAIGN && battle.mode != GameMode::CHALLENGE) return;
    const int map = battle.mapId;
    const DifficultyType difficulty = DifficultyOf(battle);
    if (!Profile<Progress>().IsFirstVictory(map, difficulty)) return;
    const auto report = [&](const auto& tracked, const std::string& name) {
        if (std::ranges::find(tracked, map + 1) == std::end(tracked)) return;
        const std::string step = "pass_map_" + std::to_string(map + 1) + name;
        Report(step);
        Report("af_" + step);
    };
    if (difficulty == DifficultyType::NORMAL) report(ConfigMap::trackedNormalMaps, "_normal");
    if (difficulty == DifficultyType::HELL) report(ConfigMap::trackedHellMaps, "_hell");
}

void GameplayAnalytics::OnWatched(AdsPlacementType) {
    Report("af_rewarded_completion", {{"count", std::to_string(Profile<AdsData>().TotalWatched())}});
    static constexpr const char* kFirst[] = {"first", "second", "third", "fourth"};
    const int count = WatchedVideos();
    if (count >= 1 && count <= 4) Report(std::string("af_") + kFirst[count - 1] + "_time_watch_ads");
}

void GameplayAnalytics::OnPaid(const ShopItemData& pack) {
    Report("af_purchase", {{"af_quantity", "1"}, {"af_item_name", pack.productID}});
}

void GameplayAnalytics::OnVipChanged() {
    if (int(Profile<Money>().VipLevel()) == 3) Report("af_achieved_vip_3");
}

// Reports, at most once a day, that the player has bought nothing for a certain number of days.
static const HubHooks::PeriodicRefresh noPurchase(195, [] {
    AnalyticsData& data = Profile<AnalyticsData>();
    if (data.isNoPurchaseReported) return;
    const int days = Profile<Payments>().DaysSinceLast();
    if (days != 2 && days != 3 && days != 5 && days != 7) return;
    Report("af_not_iap_" + std::to_string(days) + "_day");
    data.isNoPurchaseReported = true;
    data.SaveSoon();
});
