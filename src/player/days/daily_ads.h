#pragma once
#include "player/record.h"

#include <map>
#include <vector>

// Today's progress on the video rewards. Each reward is a step that needs one or more videos.
class DailyAds : public Record {
public:
    static constexpr int MAX_VIDEOS = 4;
    void DescribeSaved(SavedFields& saved) override { saved("0", m_remaining), saved("1", m_watched); }
    void InitData() override;
    bool CanReward() const { return m_remaining > 0; }
    int Watched(int step) const;
    void CountVideo(int step);
    // Converts today's progress from older saves, which counted one video for each step.
    void UpgradeOldSave(const std::vector<int>& needed, bool isRewardPending);

private:
    int m_remaining = MAX_VIDEOS;
    std::map<int, int> m_watched;  // number of videos by step
};
