#pragma once
#include "day_gift_ui.h"
#include "screens/screen.h"
#include "screens/time_remain_ui.h"
#include "ui/toggle_group.h"

// Today's gift in the row of 28, and what a video makes of it: twice as much, or once more when it has been taken.
class CheckInScene : public Screen {
public:
    Ref<Node> days, dayCell, badge;  // dayCell: a template
    Ref<Button> takeButton, videoButton;
    Ref<TimeRemainUI> untilNext;
    Ref<ToggleGroup> weekTabs;  // where not all days are shown at once
    std::vector<Ref<Text>> weekLabels;
    FIELDS(Screen, days, dayCell, badge, takeButton, videoButton, untilNext, weekTabs, weekLabels)
    OPERATIONS(Screen, Take, WatchVideo, ShowWeek)

    void Take();
    void WatchVideo();
    void ShowWeek(int) { Refresh(); }
    void Refresh() override;

protected:
    void OnEnable() override;

private:
    void TakeDay(int) { Take(); }  // only one is ever ready
    static void Give(int times);
    int m_week = -1;  // that was last chosen for him
};
