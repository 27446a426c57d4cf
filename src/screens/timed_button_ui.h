#pragma once
#include "base_button_ui.h"
#include "time_remain_ui.h"

// Leads to something that is only there for a while, and counts down its time. Derived classes say what happens then.
class TimedButtonUI : public BaseButtonUI {
public:
    Ref<TimeRemainUI> timeLb;  // else "Time" below it
    FIELDS(BaseButtonUI, timeLb)
    using BaseButtonUI::SetData;
    void SetData(bool isActive, int64_t timeRemain, const Delegate<>& callback);

protected:
    void OnCreate() override { FindChildIfUnset(timeLb, "Time"); }
    virtual void OnFinishCountDown() { GetNode().SetActive(false); }
};
