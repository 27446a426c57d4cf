#pragma once
#include "fortune_scene.h"
#include "screens/time_remain_ui.h"

// The daily wheel: one spin is free, further ones cost a video. Won segments are excluded until the next day.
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
    const Rows<WheelSegmentData>& Segments() const override;
    const std::vector<int>& WonSegments() const override;
    void ShowWheel() override;
    void OnStopped(int segment, const WheelSegmentData& row) override;
};
