#pragma once
#include "track_step_ui.h"
#include "ui/button.h"
#include "ui/scroll_view.h"

// The page of a GiftTrack. Gifts are claimed one by one or all at once. The last step stays visible beside the others.
class TrackUI : public Component {
public:
    Ref<ScrollView> scrollView;
    Ref<Node> steps, stepCell;  // stepCell: a template
    Ref<TrackStepUI> lastStep;
    Ref<Node> locked;  // on the second row, until the player has the pass
    Ref<Button> claimAll, unlock;
    bool leadsToBattle = false;     // an unreached gift raises unreachedTapped instead of showing a message
    bool confirmsClaimAll = false;  // first shows all gifts to claim, and what the pass would add
    TextKey unlockQuestion{"event/battle_pass_unlock_require"};
    FIELDS(Component, scrollView, steps, stepCell, lastStep, locked, claimAll, unlock, leadsToBattle, confirmsClaimAll,
           unlockQuestion)
    OPERATIONS(Component, ClaimAll, Unlock)

    Event<> passRequested;
    Event<> unreachedTapped;  // only with leadsToBattle

    void Show(GiftTrack& track);
    void ScrollToUnclaimed();
    void ClaimAll();
    void Unlock() { passRequested.Raise(); }

private:
    void ShowSteps();
    void Tap(GiftTrack::Slot slot);
    void Take(const GiftTrack::Slots& slots);
    void ConfirmClaimAll(const GiftTrack::Slots& slots);
    GiftTrack* m_track = nullptr;
};
