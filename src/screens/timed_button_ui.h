#pragma once
#include "base_button_ui.h"
#include "time_remain_ui.h"

// A button for a limited offer or event, with a countdown. By default it disappears at the end.
class TimedButtonUI : public BaseButtonUI {
public:
    Ref<TimeRemainUI> timeLb;  // by default the child "Time"
    FIELDS(BaseButtonUI, timeLb)
    using BaseButtonUI::SetData;
    void SetData(bool isActive, int64_t timeRemain, const Delegate<>& callback);

protected:
    void OnCreate() override { FindChildIfUnset(timeLb, "Time"); }
    virtual void OnCountdownFinished() { GetNode().SetActive(false); }
};
