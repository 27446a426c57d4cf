#pragma once
#include "day_gift_ui.h"
#include "screens/screen.h"
#include "screens/time_remain_ui.h"
#include "ui/toggle_group.h"

// The 28 daily gifts. A video doubles today's gift, or gives it again if it has been taken.
class CheckInScene : public Screen {
public:
    Ref<Node> days, dayCell, badge;  // dayCell: a template
    Ref<Button> takeButton, videoButton;
    Ref<TimeRemainUI> untilNext;
    Ref<ToggleGroup> weekTabs;  // null if all days are shown at once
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
    void TakeDay(int) { Take(); }  // only today's gift can be tapped
    static void Give(int times);
    int m_week = -1;  // the week that was selected automatically, from 0; -1: none yet
};
