#pragma once
#include "base/consumed_time.h"
#include "base/types/ads_type.h"
#include "section.h"

// A step of the ladder of videos that was climbed but has not been paid yet.
class PendingVideoReward : public Record {
public:
    bool canReceive = false;
    RewardVideoType rewardType = RewardVideoType::None;
    void DescribeSaved(SavedFields& saved) override { saved("1", canReceive), saved("2", rewardType); }
    void InitData() override { canReceive = false, rewardType = RewardVideoType::None; }
};

// How often the player has watched a video today, and where he may watch another one.
class AdsData : public Section {
public:
    AdsData() : Section("ads_data") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void ApplyStored(Record* stored) override;
    void OnNewDay();

    bool CanWatchAds(AdsPlacementType placement) const;  // a place without a limit always allows one more
    int WatchedToday(AdsPlacementType placement) const;
    int DailyLimit(AdsPlacementType placement) const;                  // 0 without a limit
    std::string RemainingTodayText(AdsPlacementType placement) const;  // "2/3"; empty without a limit
    int TotalWatched() const { return m_totalWatched; }                // of all days
    int DaysPlayed() const { return m_daysPlayed; }                    // on which he came back
    void CountAds(AdsPlacementType placement);

    // Gifts for videos come at once, without the videos; the limits stay.
    bool HasRemovedAds() const { return m_hasRemovedAds; }
    void RemoveAds() { m_hasRemovedAds = true; }

    // Ten runes for a video: every third day.
    bool CanWatchSummonMultiAd() const;
    int64_t SecondsToSummonMultiAd() const;  // seconds; 0: now
    void SetSummonMultiWatched();
    void UpgradeSummonMultiLock();

    // Ancient coins for a video: once a week.
    bool CanWatchAncientCoinAd() const;
    int64_t SecondsToAncientCoinAd() const;  // 0: now
    void SetAncientCoinWatched();
    void RefreshAncientCoinAd();

    PendingVideoReward pendingReward;
    bool hasWatchedTrialHeroAd = false;  // doubles what the next hero of the day brings

private:
    bool IsBelowLimit(AdsPlacementType placement) const;
    void AddMissingPlacements();
    std::map<int, int> m_watchedToday;         // videos by place
    int m_totalWatched = 0, m_daysPlayed = 0;  // m_days: since this save began
    bool m_hasRemovedAds = false;
    int m_daysSinceSummonMulti = 0;  // with the next one: how older saves kept the lock
    bool m_isSummonMultiLocked = false, m_isAncientCoinWatched = false;
    ConsumedTime m_summonMulti, m_ancientCoin;
};
