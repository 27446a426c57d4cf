#pragma once
#include "screens/badge_ui.h"
#include "ui/scroll_view.h"
#include "ui/toggle.h"

// A button on the world map that unfolds several others and shows the sum of their badges. The most urgent button,
// which is new, ends today or has a gift, is shown beside it.
class MoreButtonsUI : public Component {
public:
    int requiredMap = 0;  // number of the map that unlocks the buttons, from 1; 0: none
    Ref<Toggle> unfoldToggle;
    Ref<Node> foldedButtons, urgentButton;
    Ref<BadgeSumUI> badge;
    Ref<ScrollView> mapScroll;  // scrolling it folds the buttons again
    FIELDS(Component, requiredMap, unfoldToggle, foldedButtons, urgentButton, badge, mapScroll)

    bool IsLocked() const;
    void Arrange();  // before the call, all buttons must be in `foldedButtons`

protected:
    void OnCreate() override;

private:
    void OnScrollValueChanged() { unfoldToggle->SetOn(false); }
    void HandleUnfolded(bool) { mapScroll->Stop(); }
};
