#pragma once
#include "base/types/ads_type.h"
#include "reward_video_item_ui.h"
#include "screens/screen.h"

class RewardVideoData;

// Gifts for videos, every day anew: three steps, each of which opens after the one before it. What a finished step
// brings is written down before it is given, so that it is not lost when the game ends in between.
class RewardVideoScene : public Screen {
public:
    static inline Event<int> Rewarded;  // for this step, from 0
    Ref<Node> steps;                    // each with a RewardVideoItemUI
    FIELDS(Screen, steps)
    OPERATIONS(Screen, WatchVideo)

    void WatchVideo(int step);
    void Refresh() override;

protected:
    void OnEnable() override;

private:
    bool IsOpen(int step) const;
    void PlayVideo();
    static void CountVideo();  // a whole video
    void GivePendingReward();
    std::vector<RewardVideoItemUI*> m_stepItems;
    std::vector<std::shared_ptr<const RewardVideoData>> m_rows;
};
