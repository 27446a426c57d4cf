#pragma once
#include "base/lived_time.h"
#include "base/types/ads_type.h"
#include "section.h"

// A step of the ladder of videos that was climbed but has not been paid yet.
class AdsRewardVideoData : public Record {
public:
    bool canReceived = false;
    RewardVideoType receiveIndex = RewardVideoType::None;
    void DescribeSaved(SavedFields& saved) override { saved("1", canReceived), saved("2", receiveIndex); }
    void InitData() override { canReceived = false, receiveIndex = RewardVideoType::None; }
};

// How often the player has watched a video today, and where he may watch another one.
class AdsData : public Section {
public:
    AdsData() : Section("ads_data") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void InsertData(Record* stored) override;
    void OnNewDay();

    bool CanWatchAds(AdsPlacementType placement) const;  // a place without a limit always allows one more
    int GetCurrAdsInDay(AdsPlacementType placement) const;
    int GetLimitAdsInDay(AdsPlacementType placement) const;   // 0 without a limit
    std::string LeftToday(AdsPlacementType placement) const;  // "2/3"; empty without a limit
    int AdsCount() const { return m_watched; }                // of all days
    int Days() const { return m_days; }                       // on which he came back
    void CountAds(AdsPlacementType placement);

    // Gifts for videos come at once, without the videos; the limits stay.
    bool IsHasRemoveAd() const { return m_isRemoved; }
    void BuyRemoveAd() { m_isRemoved = true; }

    // Ten runes for a video: every third day.
    bool CanWatchAdsSummonMulti() const;
    int64_t TimeWillOpenSummonMulti() const;  // seconds; 0: now
    void SetSummonMultiWatched();
    void RefreshTimeSummonMulti();

    // Ancient coins for a video: once a week.
    bool CanWatchAdsAncientCoin() const;
    int64_t SecondsToAncientCoin() const;  // 0: now
    void SetAncientCoinWatched();
    void RefreshTimeAncientCoin();

    AdsRewardVideoData rewardVideo;
    bool isWatchAdsTrialHero = false;  // doubles what the next hero of the day brings

private:
    bool IsBelowLimit(AdsPlacementType placement) const;
    void AddMissingPlaces();
    std::map<int, int> m_today;     // videos by place
    int m_watched = 0, m_days = 0;  // m_days: since this save began
    bool m_isRemoved = false;
    int m_daysSinceSummonMulti = 0;  // with the next one: how older saves kept the lock
    bool m_isSummonMultiLocked = false, m_isAncientCoinWatched = false;
    LivedTime m_summonMulti, m_ancientCoin;
};
