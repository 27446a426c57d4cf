#pragma once
#include "screens/screen.h"
#include "screens/time_remain_ui.h"
#include "trial_day_ui.h"
#include "ui/button.h"

// Shows today's hero trial and the next six, and starts the battle. After a victory, it shows the time until the next
// trial.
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
