#pragma once
#include "screens/badge_ui.h"
#include "ui/scroll_view.h"
#include "ui/toggle.h"

// One button on the world map that unfolds several others, with what waits behind them. Beside it stands at most
// one that should not be looked for: it has just opened, ends today, or a gift lies there.
class MoreButtonsUI : public Component {
public:
    int requiredMap = 0;       // counted from 1: a beginner has enough to look at
    Ref<Toggle> unfoldToggle;  // unfolds the others
    Ref<Node> foldedButtons, urgentButton;
    Ref<BadgeSumUI> badge;
    Ref<ScrollView> mapScroll;  // whoever moves it wants to see it
    FIELDS(Component, requiredMap, unfoldToggle, foldedButtons, urgentButton, badge, mapScroll)

    bool IsLocked() const;
    void Arrange();  // all buttons are among the others

protected:
    void OnCreate() override;

private:
    void OnScrollValueChanged() { unfoldToggle->SetOn(false); }
    void HandleUnfolded(bool) { mapScroll->Stop(); }
};
