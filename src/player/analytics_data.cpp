#include "analytics_data.h"

#include "base/game_clock.h"
#include "base/kest_analytics.h"
#include "base/lived_time.h"
#include "base_user.h"
#include "money.h"
#include "tutorial_data.h"

#include <cmath>

void AnalyticsData::DescribeSaved(SavedFields& saved) {
    saved("0", gem.earned), saved("1", gem.spent), saved("00", crystal.earned), saved("01", crystal.spent);
    saved("03", key_.earned), saved("04", key_.spent), saved("18", coin.earned), saved("19", coin.spent);
    saved("05", checkPlayedGame), saved("9", PassMapHeroNotDeads), saved("12", SessionNumber);
    saved("13", NumberClickRewardVideo), saved("14", NumberWatchRewardVideo), saved("15", NumberDayPlay);
    saved("16", EndDayPlayedSeconds), saved("17", LogTextureFormat), saved("20", StartMapCount);
    saved("21", StartGameTime), saved("22", IsSendToAttribution);
    saved.WriteOnly("2", firstOpenIAP), saved.WriteOnly("3", firstOpenTournament);
    saved.WriteOnly("4", numberPlayTournament), saved.WriteOnly("5", numberSelectTournament);
    saved.WriteOnly("6", firstUseGemUpLevelHero), saved.WriteOnly("10", timeUserOnline);
    saved.WriteOnly("11", numberMapCurrent);
}

void AnalyticsData::InsertData(Record* stored) {
    StartMapCount = StartGameTime = 0;
    Section::InsertData(stored);
    for (Balance* balance : {&gem, &crystal, &key_, &coin})
        for (double* sum : {&balance->earned, &balance->spent}) *sum = std::clamp(*sum, 0.0, 1e15);
    if (StartGameTime <= 0) StartGameTime = GameClock::Instance().NowInSeconds();
}

void AnalyticsData::Tally(Balance& balance, double value) {
    const double change = value - std::exchange(balance.seen, value);
    if (change > 0)
        KestAnalytics::SetProperty(std::string("money_achieve") + balance.name, int64_t(balance.earned += change));
    if (change < 0)
        KestAnalytics::SetProperty(std::string("money_spend") + balance.name, int64_t(balance.spent -= change));
    SaveSoon();
}

void AnalyticsData::Agree(Balance& balance, double value) {
    balance.seen = value;
    if (balance.earned != 0 && std::trunc(balance.earned - balance.spent) == std::trunc(value)) return;
    balance.earned = std::max(value, 0.0);
    balance.spent = 0;
}

void AnalyticsData::RefreshData() {
    const Money& money = Profile<Money>();
    Agree(gem, money.Gem());
    Agree(crystal, money.Crystal());
    Agree(key_, money.RuneKeyNumber());
    Agree(coin, money.AncientCoin());
    numberPlayTournament = numberSelectTournament = 0;
    if (Profile<TutorialData>().HasCompletedFirstTutorial()) checkPlayedGame = 1;
}

void AnalyticsData::SetStartMapCount(int64_t value) {
    constexpr int MIN_LOG_START_MAP_COUNT = 9, MAX_LOG_START_MAP_COUNT = 25, MAX_TIME_LOG_START_MAP_COUNT = 216000;
    StartMapCount = value;
    if (value < MIN_LOG_START_MAP_COUNT || value > MAX_LOG_START_MAP_COUNT) return;
    if (GameClock::Instance().NowInSeconds() - StartGameTime >= MAX_TIME_LOG_START_MAP_COUNT) return;
    KestAnalytics::LogEvent("map_" + std::to_string(value) + "_day_2");
}

void AnalyticsData::AddNumberClickAdsReward(int v) {
    KestAnalytics::SetProperty("reward_video_click", NumberClickRewardVideo += v);
}
void AnalyticsData::AddNumberWatchAdsReward(int v) {
    KestAnalytics::SetProperty("reward_video_watch", NumberWatchRewardVideo += v);
}

void AnalyticsData::CheckAndSetDailyDay() {
    const GameClock& time = GameClock::Instance();
    LivedTime::BringBack(EndDayPlayedSeconds, time.NowInSeconds(), GameClock::DAY_SECONDS);
    if (time.NowInSeconds() <= EndDayPlayedSeconds) return;
    EndDayPlayedSeconds = time.GetEndTimeOfDaySeconds();
    IsSendToAttribution = false;
    ++NumberDayPlay;
    SaveSoon();
}

REGISTER_SECTION(AnalyticsData, .load = 10, .refresh = 20)
