#include "analytics_data.h"

#include "base/consumed_time.h"
#include "base/game_clock.h"
#include "base/kest_analytics.h"
#include "money.h"
#include "profile.h"
#include "progress.h"
#include "tutorial_data.h"

#include <cmath>

void AnalyticsData::DescribeSaved(SavedFields& saved) {
    saved("0", m_gem.earned), saved("1", m_gem.spent), saved("00", m_crystal.earned), saved("01", m_crystal.spent);
    saved("03", m_key.earned), saved("04", m_key.spent), saved("18", m_coin.earned), saved("19", m_coin.spent);
    saved("05", hasPlayed), saved("9", battlesWithoutHeroDeath), saved("12", sessionNumber);
    saved("13", rewardVideoClicks), saved("14", rewardVideosWatched), saved("15", daysPlayed);
    saved("16", endOfPlayedDay), saved("17", logTextureFormat), saved("20", battlesStarted);
    saved("21", startGameTime), saved("22", isNoPurchaseReported);
    saved.WriteOnly("2", firstOpenIAP), saved.WriteOnly("3", firstOpenTournament);
    saved.WriteOnly("4", numberPlayTournament), saved.WriteOnly("5", numberSelectTournament);
    saved.WriteOnly("6", firstUseGemUpLevelHero), saved.WriteOnly("10", timeUserOnline);
    saved.WriteOnly("11", numberMapCurrent);
}

void AnalyticsData::ApplyStored(Record* stored) {
    battlesStarted = startGameTime = 0;
    Section::ApplyStored(stored);
    for (Balance* balance : {&m_gem, &m_crystal, &m_key, &m_coin})
        for (double* sum : {&balance->earned, &balance->spent}) *sum = std::clamp(*sum, 0.0, 1e15);
    if (startGameTime <= 0) startGameTime = GameClock::Instance().NowInSeconds();
}

void AnalyticsData::RecordBalance(Balance& balance, double value) {
    const double change = value - balance.lastValue;
    balance.lastValue = value;
    if (change > 0) {
        balance.earned += change;
        KestAnalytics::SetProperty(std::string("money_achieve") + balance.suffix, int64_t(balance.earned));
    }
    if (change < 0) {
        balance.spent -= change;
        KestAnalytics::SetProperty(std::string("money_spend") + balance.suffix, int64_t(balance.spent));
    }
    SaveSoon();
}

void AnalyticsData::ReportAll() const {
    for (const Balance* balance : {&m_gem, &m_crystal, &m_key, &m_coin}) {
        KestAnalytics::SetProperty(std::string("money_achieve") + balance->suffix, int64_t(balance->earned));
        KestAnalytics::SetProperty(std::string("money_spend") + balance->suffix, int64_t(balance->spent));
    }
    KestAnalytics::SetProperty("session_play", sessionNumber);
    KestAnalytics::SetProperty("number_day_play", daysPlayed);
    KestAnalytics::SetProperty("reward_video_click", rewardVideoClicks);
    KestAnalytics::SetProperty("reward_video_watch", rewardVideosWatched);
}

void AnalyticsData::ReportFurthestMap() {
    Progress& progress = Profile<Progress>();
    const MapItem* map = progress.GetFurthestMap();
    if (!map) return;
    KestAnalytics::SetProperty("level", progress.LastWonMap());
    KestAnalytics::SetProperty("stage",
                               KestAnalytics::StageId(map->id, DifficultyType(Progress::CurrentStarType(map->stars))));
}

void AnalyticsData::ReconcileBalance(Balance& balance, double value) {
    balance.lastValue = value;
    if (balance.earned != 0 && std::trunc(balance.earned - balance.spent) == std::trunc(value)) return;
    balance.earned = std::max(value, 0.0);
    balance.spent = 0;
}

void AnalyticsData::RefreshData() {
    const Money& money = Profile<Money>();
    ReconcileBalance(m_gem, money.Gems());
    ReconcileBalance(m_crystal, money.Crystals());
    ReconcileBalance(m_key, money.RuneKeys());
    ReconcileBalance(m_coin, money.AncientCoins());
    numberPlayTournament = numberSelectTournament = 0;
    if (Profile<TutorialData>().HasCompletedFirstTutorial()) hasPlayed = 1;
}

// Reports how many battles new players start in their first days.
void AnalyticsData::CountStartedBattle() {
    constexpr int kFirstReported = 9, kLastReported = 25, kReportedSeconds = 216'000;
    ++battlesStarted;
    SaveSoon();
    if (battlesStarted < kFirstReported || battlesStarted > kLastReported) return;
    if (GameClock::Instance().NowInSeconds() - startGameTime >= kReportedSeconds) return;
    KestAnalytics::LogEvent("map_" + std::to_string(battlesStarted) + "_day_2");
}

void AnalyticsData::CountSession() {
    ++sessionNumber;
    SaveSoon();
}
void AnalyticsData::CountRewardVideoClick() {
    ++rewardVideoClicks;
    KestAnalytics::SetProperty("reward_video_click", rewardVideoClicks);
    SaveSoon();
}
void AnalyticsData::CountRewardVideoWatched() {
    ++rewardVideosWatched;
    KestAnalytics::SetProperty("reward_video_watch", rewardVideosWatched);
    SaveSoon();
}

void AnalyticsData::CountPlayedDay() {
    const GameClock& clock = GameClock::Instance();
    ConsumedTime::CorrectEnd(endOfPlayedDay, clock.NowInSeconds(), GameClock::DAY_SECONDS);
    if (clock.NowInSeconds() <= endOfPlayedDay) return;
    endOfPlayedDay = clock.EndOfGameDay();
    isNoPurchaseReported = false;
    ++daysPlayed;
    SaveSoon();
}

REGISTER_SECTION(AnalyticsData, .load = 10, .refresh = 20)
