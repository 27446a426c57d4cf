#pragma once
#include "player/record.h"

#include <map>
#include <vector>

// Today's videos on the ladder of gifts.
class DailyAds : public Record {
public:
    static constexpr int MAX_VIDEOS = 4;
    void DescribeSaved(SavedFields& saved) override { saved("0", m_left), saved("1", m_watched); }
    void InitData() override;
    bool IsCanReward() const { return m_left > 0; }
    int Watched(int step) const;
    void CountVideo(int step);
    // Fills the day of an older save, which counted one video a step.
    void Begin(const std::vector<int>& needed, bool isRewardPending);

private:
    int m_left = MAX_VIDEOS;
    std::map<int, int> m_watched;  // by step
};
