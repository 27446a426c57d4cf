#pragma once
#include "track_step_ui.h"
#include "ui/button.h"
#include "ui/scroll_view.h"

// The page of a GiftTrack. Gifts are taken one by one, or all that wait at once. The last step stands still beside the
// others.
class TrackUI : public Component {
public:
    Ref<ScrollView> view;
    Ref<Node> steps, stepCell;  // stepCell: a template
    Ref<TrackStepUI> last;
    Ref<Node> locked;  // on the second row, for those who have not paid for it
    Ref<Button> claimAll, unlock;
    bool leadsOn = false;    // to where a gift can be earned, by notReached; else he reads that he has to
    bool asksFirst = false;  // shows all that waits before it is taken, and what a pass would add
    TextKey question{"event/battle_pass_unlock_require"};
    FIELDS(Component, view, steps, stepCell, last, locked, claimAll, unlock, leadsOn, asksFirst, question)
    OPERATIONS(Component, ClaimAll, Unlock)

    Event<> passWanted;  // he would like to pay
    Event<> notReached;  // he tapped a gift that he has yet to earn

    void Show(GiftTrack& track);
    void ScrollToWaiting();
    void ClaimAll();
    void Unlock() { passWanted.Raise(); }

private:
    void ShowSteps();
    void Tap(GiftTrack::Place place);
    void Take(const GiftTrack::Places& places);
    void AskForAll(const GiftTrack::Places& places);
    GiftTrack* m_track = nullptr;
};
