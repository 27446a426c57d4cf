#pragma once
#include "screens/badge_ui.h"
#include "ui/scroll_view.h"
#include "ui/toggle.h"

// One button on the world map that unfolds several others, with what waits behind them. Beside it stands at most
// one that should not be looked for: it has just opened, ends today, or a gift lies there.
class MoreButtonsUI : public Component {
public:
    int requiredMap = 0;    // counted from 1: a beginner has enough to look at
    Ref<Toggle> btnDownGo;  // unfolds the others
    Ref<Node> otherGo, urgentGo;
    Ref<BadgeSumUI> news;
    Ref<ScrollView> map;  // whoever moves it wants to see it
    FIELDS(Component, requiredMap, btnDownGo, otherGo, urgentGo, news, map)

    bool IsLocked() const;
    void Arrange();  // all buttons are among the others

protected:
    void OnCreate() override;

private:
    void OnScrollValueChanged() { btnDownGo->Set(false); }
    void HandleUnfolded(bool) { map->Stop(); }
};
