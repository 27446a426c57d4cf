#pragma once
#include "screens/screen_part.h"
#include "screens/time_remain_ui.h"

// The remaining time of the booster, which doubles the gems from battles. Hidden without a booster.
class GemBoosterUI : public Component, public ScreenPart {
public:
    Ref<TimeRemainUI> remainingTime;
    Ref<Text> gems;  // gained by the booster so far; may be null
    FIELDS(Component, remainingTime, gems)
    void Refresh() override;

protected:
    void OnEnable() override { Refresh(); }
};
