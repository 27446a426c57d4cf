#include "ads_data.h"

#include "base/game_clock.h"
#include "design/design_table.h"
#include "design/goods/ads_data.h"
#include "grant_handler.h"
#include "player/days/day_rollover.h"
#include "profile.h"

static constexpr int kSummonMultiPauseDays = 2;

void AdsData::DescribeSaved(SavedFields& saved) {
    saved("0", pendingReward), saved("1", m_watchedToday), saved("2", m_totalWatched),
        saved("3", m_daysSinceSummonMulti);
    saved("03", m_isSummonMultiLocked), saved("031", m_summonMulti.end), saved.WriteOnly("4", 0);
    saved("04", m_isAncientCoinWatched), saved("041", m_ancientCoin.end), saved("05", m_hasRemovedAds);
    saved("06", m_daysPlayed), saved("07", hasWatchedTrialHeroAd), saved("032", m_summonMulti.consumed),
        saved("042", m_ancientCoin.consumed);
}

void AdsData::InitData() {
    pendingReward.InitData();
    m_watchedToday.clear();
    AddMissingPlacements();
    m_totalWatched = m_daysPlayed = m_daysSinceSummonMulti = 0;
    m_hasRemovedAds = m_isSummonMultiLocked = m_isAncientCoinWatched = hasWatchedTrialHeroAd = false;
    m_summonMulti = m_ancientCoin = {};
}

void AdsData::ApplyStored(Record* stored) {
    Section::ApplyStored(stored);
    AddMissingPlacements();
    m_summonMulti.UpgradeOldSave((kSummonMultiPauseDays + 1) * GameClock::DAY_SECONDS);
}

void AdsData::AddMissingPlacements() {
    for (int place = 0; place <= int(AdsPlacementType::STAR_GUARDIANS); ++place) m_watchedToday[place];
}

void AdsData::OnNewDay() {
    m_watchedToday.clear();
    AddMissingPlacements();
    ++m_daysPlayed;
    SaveSoon();
}

int AdsData::WatchedToday(AdsPlacementType placement) const {
    const auto found = m_watchedToday.find(int(placement));
    return found == m_watchedToday.end() ? 0 : found->second;
}

static const DesignTable videoLimits("DailyAdsLimitDataLoader/csvData", EachLine<AdsLimitData>(),
                                     size_t(AdsPlacementType::STAR_GUARDIANS) + 1);
static const AdsLimitData* FindLimit(AdsPlacementType placement) {
    for (const auto& row : videoLimits)
        if (row->placement == placement) return row.get();
    return nullptr;
}

int AdsData::DailyLimit(AdsPlacementType placement) const {
    const AdsLimitData* limit = FindLimit(placement);
    return limit ? limit->limit : 0;
}

std::string AdsData::RemainingTodayText(AdsPlacementType placement) const {
    const int limit = DailyLimit(placement), left = std::max(limit - WatchedToday(placement), 0);
    return limit > 0 ? std::to_string(left) + "/" + std::to_string(limit) : "";
}

bool AdsData::IsBelowLimit(AdsPlacementType placement) const { return WatchedToday(placement) < DailyLimit(placement); }

bool AdsData::CanWatchAds(AdsPlacementType placement) const { return !FindLimit(placement) || IsBelowLimit(placement); }

void AdsData::CountVideo(AdsPlacementType placement) {
    ++m_totalWatched;
    ++m_watchedToday[int(placement)];
    SaveSoon();
}

bool AdsData::CanWatchSummonMultiAd() const {
    return IsBelowLimit(AdsPlacementType::OPEN_TEN_RUNE) && SecondsToSummonMultiAd() == 0;
}

int64_t AdsData::SecondsToSummonMultiAd() const {
    return m_summonMulti.SecondsLeft(GameClock::Instance().NowInSeconds());
}

void AdsData::SetSummonMultiWatched() {
    const GameClock& time = GameClock::Instance();
    m_summonMulti.StartWait(time.NowInSeconds(), time.EndOfGameDay(kSummonMultiPauseDays));
    SaveSoon();
}

// Converts the lock of older saves, which counted days, to a time. Does nothing until the server has told the time.
void AdsData::UpgradeSummonMultiLock() {
    const GameClock& time = GameClock::Instance();
    const int left = kSummonMultiPauseDays - m_daysSinceSummonMulti;
    if (!m_isSummonMultiLocked || left < 0 || !time.IsSynced()) return;
    m_summonMulti.StartWait(time.NowInSeconds(), time.EndOfGameDay(left));
    m_isSummonMultiLocked = false;
    SaveSoon();
}

bool AdsData::CanWatchAncientCoinAd() const {
    return IsBelowLimit(AdsPlacementType::ANCIENT_COIN) && !m_isAncientCoinWatched;
}

int64_t AdsData::SecondsToAncientCoinAd() const {
    return m_isAncientCoinWatched ? m_ancientCoin.SecondsLeft(GameClock::Instance().NowInSeconds()) : 0;
}

void AdsData::SetAncientCoinWatched() {
    RefreshAncientCoinAd();  // a later one would forget this video
    m_isAncientCoinWatched = true;
    SaveSoon();
}

void AdsData::RefreshAncientCoinAd() {
    const GameClock& time = GameClock::Instance();
    const bool isKnown = m_ancientCoin.end != 0;  // older saves store only the flag, not the end of the week
    const auto step = m_ancientCoin.UpdatePeriod(time.NowInSeconds(), time.EndOfGameWeek(), 7 * GameClock::DAY_SECONDS);
    if (step == ConsumedTime::BEGINS && isKnown) m_isAncientCoinWatched = false;
    if (step != ConsumedTime::STAYS) SaveSoon();
}

static const DayRollover newDay(12, [] { Profile<AdsData>().OnNewDay(); });

static const GrantHandler removeAd(ItemType::RemoveAd, [](const Grant&) {
    AdsData& ads = Profile<AdsData>();
    ads.RemoveAds();
    ads.SaveSoon();
});

REGISTER_SECTION(AdsData, .cloud = "07", .load = 190)
