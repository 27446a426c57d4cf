#pragma once
#include "day_gift_ui.h"
#include "screens/ss_controller.h"
#include "screens/time_remain_ui.h"

// Today's gift in the row of 28, and what a video makes of it: twice as much, or once more when it has been taken.
class CheckInScene : public SSController {
public:
    Ref<Node> days, dayCell;  // dayCell: a template
    Ref<Button> take, video;
    Ref<Text> videoWords;
    Ref<TimeRemainUI> untilNext;
    FIELDS(SSController, days, dayCell, take, video, videoWords, untilNext)
    OPERATIONS(SSController, Take, Watch)

    void Take();
    void Watch();

protected:
    void OnEnable() override;
    void OnUpdate() override;

private:
    void Show();
    void TakeDay(int) { Take(); }  // only one is ever ready
    void Give(int times);
};
