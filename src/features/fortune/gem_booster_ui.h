#pragma once
#include "screens/screen_part.h"
#include "screens/time_remain_ui.h"

// How long battles still bring twice their gems. It goes with the booster.
class GemBoosterUI : public Component, public ScreenPart {
public:
    Ref<TimeRemainUI> remainingTime;
    Ref<Text> gems;  // brought so far; may be absent
    FIELDS(Component, remainingTime, gems)
    void Refresh() override;

protected:
    void OnEnable() override { Refresh(); }
};
