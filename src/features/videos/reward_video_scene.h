#pragma once
#include "base/types/ads_type.h"
#include "reward_video_item_ui.h"
#include "screens/screen.h"

class RewardVideoData;

// Daily gifts for videos, in three steps that open one after the other. The reward of a finished step is saved as
// pending until it is given, so that it is not lost if the game ends in between.
class RewardVideoScene : public Screen {
public:
    static inline Event<int> Rewarded;  // with the step, from 0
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
    static void CountVideo();  // after a complete video
    void GivePendingReward();
    std::vector<RewardVideoItemUI*> m_stepItems;
    std::vector<std::shared_ptr<const RewardVideoData>> m_rows;
};
