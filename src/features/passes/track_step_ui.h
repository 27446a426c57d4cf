#pragma once
#include "gift_track.h"
#include "screens/rewards/reward_item_ui.h"

// A step of a GiftTrack: its goal, and a gift in each row.
class TrackStepUI : public Component {
public:
    std::vector<Ref<RewardItemUI>> gifts;  // by row
    Ref<Text> number;
    Ref<Node> reached;
    FIELDS(Component, gifts, number, reached)
    OPERATIONS(Component, Tap)

    Event<GiftTrack::Place> wanted;
    void Show(const GiftTrack& track, int step);
    void Tap(int row) { wanted.Raise({GiftTrack::Row(row), m_step}); }

private:
    int m_step = 0;
};
