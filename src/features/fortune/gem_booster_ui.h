#pragma once
#include "screens/time_remain_ui.h"

// How long battles still bring twice their gems. It goes with the booster.
class GemBoosterUI : public Component {
public:
    Ref<TimeRemainUI> left;
    Ref<Text> gems;  // brought so far; may be absent
    FIELDS(Component, left, gems)

protected:
    void OnEnable() override;

private:
    void Hide() { GetNode().SetActive(false); }
};
