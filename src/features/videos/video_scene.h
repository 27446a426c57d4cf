#pragma once
#include "base/ad_service.h"
#include "screens/screen.h"
#include "ui/progress_bar.h"
#include "ui/text.h"

struct VideoSceneParams {
    AdService::Callback callback;
    static constexpr const char* scene = "Video";
};

// A built-in video: a card with advice, shown for some seconds. It runs in real time, since battles below it are
// paused. A player who closes it early gets no reward.
class VideoScene : public ScreenWithData<VideoSceneParams> {
public:
    float seconds = 0;
    Ref<Node> cards;  // one is shown, at random
    Ref<Text> countdown;
    Ref<ProgressBar> progress;
    FIELDS(Screen, seconds, cards, countdown, progress)
    void OnOpenWith(const VideoSceneParams& video) override { m_callback = video.callback; }

protected:
    void OnEnable() override;
    void OnUpdate() override;
    void OnDisable() override;  // calls the callback, however the scene closes

private:
    double PlayedSeconds() const;
    AdService::Callback m_callback;
    double m_start = 0;
    int m_secondsLeft = -1;
    bool m_isClosing = false;
};
