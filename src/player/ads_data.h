#pragma once
#include "base/consumed_time.h"
#include "base/types/ads_type.h"
#include "section.h"

// A reward for watched videos that the player has earned but not collected yet.
class PendingVideoReward : public Record {
public:
    bool canReceive = false;
    RewardVideoType rewardType = RewardVideoType::None;
    void DescribeSaved(SavedFields& saved) override { saved("1", canReceive), saved("2", rewardType); }
    void InitData() override { *this = PendingVideoReward(); }
};

// Counts the videos that the player has watched, and limits them by placement.
class AdsData : public Section {
public:
    AdsData() : Section("ads_data") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void ApplyStored(Record* stored) override;
    void OnNewDay();

    bool CanWatchAds(AdsPlacementType placement) const;  // true for placements without a limit
    int WatchedToday(AdsPlacementType placement) const;
    int DailyLimit(AdsPlacementType placement) const;                  // 0: no limit
    std::string RemainingTodayText(AdsPlacementType placement) const;  // "2/3"; empty without a limit
    int TotalWatched() const { return m_totalWatched; }                // on all days
    int DaysPlayed() const { return m_daysPlayed; }  // number of days on which the player opened the game
    void CountVideo(AdsPlacementType placement);

    // Whether the player gets video rewards without watching videos. The daily limits apply all the same.
    bool HasRemovedAds() const { return m_hasRemovedAds; }
    void RemoveAds() { m_hasRemovedAds = true; }

    // The video that opens ten runes can be watched every third day.
    bool CanWatchSummonMultiAd() const;
    int64_t SecondsToSummonMultiAd() const;  // 0: available now
    void SetSummonMultiWatched();
    void UpgradeSummonMultiLock();  // converts the wait of older saves, once the server has told the time

    // The video for ancient coins can be watched once a week.
    bool CanWatchAncientCoinAd() const;
    int64_t SecondsToAncientCoinAd() const;  // 0: available now
    void SetAncientCoinWatched();
    void RefreshAncientCoinAd();  // begins a new week if it is due

    PendingVideoReward pendingReward;
    bool hasWatchedTrialHeroAd = false;  // doubles the reward of the next victory with a trial hero

private:
    bool IsBelowLimit(AdsPlacementType placement) const;
    void AddMissingPlacements();
    std::map<int, int> m_watchedToday;  // number of videos by AdsPlacementType
    int m_totalWatched = 0, m_daysPlayed = 0;
    bool m_hasRemovedAds = false;
    int m_daysSinceSummonMulti = 0;  // only in older saves, together with m_isSummonMultiLocked
    bool m_isSummonMultiLocked = false, m_isAncientCoinWatched = false;
    ConsumedTime m_summonMulti, m_ancientCoin;
};
