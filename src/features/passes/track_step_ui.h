#pragma once
#include "gift_track.h"
#include "screens/rewards/reward_item_ui.h"

// A step of a GiftTrack: its goal, and a gift in each row.
class TrackStepUI : public Component {
public:
    std::vector<Ref<RewardItemUI>> gifts;  // by row
    Ref<Text> goal;
    Ref<Node> reached;
    FIELDS(Component, gifts, goal, reached)
    OPERATIONS(Component, Tap)

    Event<GiftTrack::Slot> tapped;
    void Show(const GiftTrack& track, int step);
    void Tap(int row) { tapped.Raise({GiftTrack::Row(row), m_step}); }

private:
    int m_step = 0;
};
