#pragma once
#include "screens/screen.h"
#include "screens/time_remain_ui.h"
#include "trial_day_ui.h"
#include "ui/button.h"

// The hero of the day, the six days after him, and the way into the battle; or how long until the next one.
class TrialHeroScene : public Screen {
public:
    Ref<TrialDayUI> today;
    Ref<Node> days, day;  // day: a template with a TrialDayUI
    Ref<Text> hero, condition;
    Ref<Node> start, video;
    Ref<TimeRemainUI> untilNext;
    FIELDS(Screen, today, days, day, hero, condition, start, video, untilNext)
    OPERATIONS(Screen, StartBattle, WatchVideoAndStart, OpenComments)

    void StartBattle();
    void WatchVideoAndStart();
    void OpenComments();
    void Refresh() override;
};
