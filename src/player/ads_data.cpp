#include "ads_data.h"

#include "base/game_clock.h"
#include "design/design_table.h"
#include "design/goods/ads_data.h"
#include "grant_table.h"
#include "player/days/day_rollover.h"
#include "profile.h"

static constexpr int kSummonMultiPause = 2;  // days between two of these videos

void AdsData::DescribeSaved(SavedFields& saved) {
    saved("0", rewardVideo), saved("1", m_today), saved("2", m_watched), saved("3", m_daysSinceSummonMulti);
    saved("03", m_isSummonMultiLocked), saved("031", m_summonMulti.end), saved.WriteOnly("4", 0);
    saved("04", m_isAncientCoinWatched), saved("041", m_ancientCoin.end), saved("05", m_isRemoved);
    saved("06", m_days), saved("07", isWatchAdsTrialHero), saved("032", m_summonMulti.lived),
        saved("042", m_ancientCoin.lived);
}

void AdsData::InitData() {
    rewardVideo.InitData();
    m_today.clear();
    AddMissingPlaces();
    m_watched = m_days = m_daysSinceSummonMulti = 0;
    m_isRemoved = m_isSummonMultiLocked = m_isAncientCoinWatched = isWatchAdsTrialHero = false;
    m_summonMulti = m_ancientCoin = {};
}

void AdsData::InsertData(Record* stored) {
    Section::InsertData(stored);
    AddMissingPlaces();
    m_summonMulti.Adopt((kSummonMultiPause + 1) * GameClock::DAY_SECONDS);
}

void AdsData::AddMissingPlaces() {
    for (int place = 0; place <= int(AdsPlacementType::STAR_GUARDIANS); ++place) m_today[place];
}

void AdsData::OnNewDay() {
    m_today.clear();
    AddMissingPlaces();
    ++m_days;
    SaveSoon();
}

int AdsData::GetCurrAdsInDay(AdsPlacementType placement) const {
    const auto found = m_today.find(int(placement));
    return found == m_today.end() ? 0 : found->second;
}

static const DesignTable videoLimits("DailyAdsLimitDataLoader/csvData", Each<AdsLimitData>());
static const AdsLimitData* FindLimit(AdsPlacementType placement) {
    for (const auto& row : videoLimits)
        if (row->placement == placement) return row.get();
    return nullptr;
}

int AdsData::GetLimitAdsInDay(AdsPlacementType placement) const {
    const AdsLimitData* limit = FindLimit(placement);
    return limit ? limit->limit : 0;
}

std::string AdsData::LeftToday(AdsPlacementType placement) const {
    const int limit = GetLimitAdsInDay(placement), left = std::max(limit - GetCurrAdsInDay(placement), 0);
    return limit > 0 ? std::to_string(left) + "/" + std::to_string(limit) : "";
}

bool AdsData::IsBelowLimit(AdsPlacementType placement) const {
    return GetCurrAdsInDay(placement) < GetLimitAdsInDay(placement);
}

bool AdsData::CanWatchAds(AdsPlacementType placement) const { return !FindLimit(placement) || IsBelowLimit(placement); }

void AdsData::CountAds(AdsPlacementType placement) {
    ++m_watched;
    ++m_today[int(placement)];
    SaveSoon();
}

bool AdsData::CanWatchAdsSummonMulti() const {
    return IsBelowLimit(AdsPlacementType::OPEN_TEN_RUNE) && TimeWillOpenSummonMulti() == 0;
}

int64_t AdsData::TimeWillOpenSummonMulti() const {
    return m_summonMulti.SecondsLeft(GameClock::Instance().NowInSeconds());
}

void AdsData::SetSummonMultiWatched() {
    const GameClock& time = GameClock::Instance();
    m_summonMulti.Wait(time.NowInSeconds(), time.GetEndTimeOfDaySeconds(kSummonMultiPause));
    SaveSoon();
}

// By the server's clock alone, as all that follows.
void AdsData::RefreshTimeSummonMulti() {
    const GameClock& time = GameClock::Instance();
    const int left = kSummonMultiPause - m_daysSinceSummonMulti;
    if (!m_isSummonMultiLocked || left < 0 || !time.IsSyncedTimeWithServer()) return;
    m_summonMulti.Wait(time.NowInSeconds(), time.GetEndTimeOfDaySeconds(left));
    m_isSummonMultiLocked = false;
    SaveSoon();
}

bool AdsData::CanWatchAdsAncientCoin() const {
    return IsBelowLimit(AdsPlacementType::ANCIENT_COIN) && !m_isAncientCoinWatched;
}

int64_t AdsData::SecondsToAncientCoin() const {
    return m_isAncientCoinWatched ? m_ancientCoin.SecondsLeft(GameClock::Instance().NowInSeconds()) : 0;
}

void AdsData::SetAncientCoinWatched() {
    RefreshTimeAncientCoin();
    m_isAncientCoinWatched = true;
    SaveSoon();
}

void AdsData::RefreshTimeAncientCoin() {
    const GameClock& time = GameClock::Instance();
    if (!time.IsSyncedTimeWithServer()) return;
    const bool isKnown = m_ancientCoin.end != 0;  // older saves say only that he has watched it
    const auto step =
        m_ancientCoin.GoTo(time.NowInSeconds(), time.GetEndTimeOfWeekSeconds(), 7 * GameClock::DAY_SECONDS);
    if (step == LivedTime::BEGINS && isKnown) m_isAncientCoinWatched = false;
    if (step != LivedTime::STAYS) SaveSoon();
}

static const DayRollover newDay(12, [] { Profile<AdsData>().OnNewDay(); });

static const GrantTable removeAd(ItemType::RemoveAd, [](const Grant&) {
    AdsData& ads = Profile<AdsData>();
    ads.BuyRemoveAd();
    ads.SaveSoon();
});

REGISTER_SECTION(AdsData, .cloud = "07", .load = 190)
