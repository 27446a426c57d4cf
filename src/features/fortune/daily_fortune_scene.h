#pragma once
#include "fortune_scene.h"
#include "screens/time_remain_ui.h"

// The wheel of every day: one spin is free, the next ones cost a video. What has been won is off it until tomorrow.
class DailyFortuneScene : public FortuneScene {
public:
    Ref<Button> spinForVideo;
    Ref<Text> videosLeft;
    Ref<TimeRemainUI> untilNext;
    FIELDS(FortuneScene, spinForVideo, videosLeft, untilNext)
    OPERATIONS(FortuneScene, SpinForVideo)

    void OnShow() override;
    void Spin() override;
    void SpinForVideo();

protected:
    const Rows<WheelFieldData>& Segments() const override;
    const std::vector<int>& WonSegments() const override;
    void ShowWheel() override;
    void OnStopped(int segment, const WheelFieldData& row) override;
};
