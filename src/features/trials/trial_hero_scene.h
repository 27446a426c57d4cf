#pragma once
#include "screens/ss_controller.h"
#include "screens/time_remain_ui.h"
#include "trial_day_ui.h"
#include "ui/button.h"

// The hero of the day, the six days after him, and the way into the battle; or how long until the next one.
class TrialHeroScene : public SSController {
public:
    Ref<TrialDayUI> today;
    Ref<Node> days, day;  // day: a template with a TrialDayUI
    Ref<Text> hero, condition;
    Ref<Node> start, video;
    Ref<TimeRemainUI> next;
    FIELDS(SSController, today, days, day, hero, condition, start, video, next)
    OPERATIONS(SSController, Begin, BeginWithVideo, OpenComments)

    void Begin();
    void BeginWithVideo();
    void OpenComments();

protected:
    void OnEnable() override;
};
