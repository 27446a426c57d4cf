#pragma once
#include "track_step_ui.h"
#include "ui/button.h"
#include "ui/scroll_view.h"

// The page of a GiftTrack. Gifts are taken one by one, or all that wait at once. The last step stands still beside the
// others.
class TrackUI : public Component {
public:
    Ref<ScrollView> scrollView;
    Ref<Node> steps, stepCell;  // stepCell: a template
    Ref<TrackStepUI> lastStep;
    Ref<Node> locked;  // on the second row, for those who have not paid for it
    Ref<Button> claimAll, unlock;
    bool leadsToBattle = false;     // to where a gift can be earned, by unreachedTapped; else he reads that he has to
    bool confirmsClaimAll = false;  // shows all that waits before it is taken, and what a pass would add
    TextKey unlockQuestion{"event/battle_pass_unlock_require"};
    FIELDS(Component, scrollView, steps, stepCell, lastStep, locked, claimAll, unlock, leadsToBattle, confirmsClaimAll,
           unlockQuestion)
    OPERATIONS(Component, ClaimAll, Unlock)

    Event<> passRequested;    // he would like to pay
    Event<> unreachedTapped;  // he tapped a gift that he has yet to earn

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
