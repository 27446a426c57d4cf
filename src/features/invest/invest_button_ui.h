#pragma once
#include "engine/engine.h"
#include "screens/screen_part.h"
#include "screens/time_remain_ui.h"

// The map button of the daily gifts: offers to buy them, gives today's, or shows them all.
class InvestButtonUI : public Component, public ScreenPart {
public:
    Ref<Node> progressGo;  // shown while there are days left
    Ref<TimeRemainUI> untilNext;
    Ref<Text> daysLeft;
    FIELDS(Component, progressGo, untilNext, daysLeft)
    OPERATIONS(Component, Open)
    void Open();
    void Refresh() override;

protected:
    void OnEnable() override { Refresh(); }
};
