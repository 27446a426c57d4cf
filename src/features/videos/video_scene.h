#pragma once
#include "base/ad_service.h"
#include "screens/screen.h"
#include "ui/progress_bar.h"
#include "ui/text.h"

struct VideoSceneParams {
    AdService::Callback answer;
    static constexpr const char* scene = "Video";
};

// A short film of the game's own: a card with advice, with time to read it. It runs in real time,
// since battles stand still below it. Who closes it earlier gets nothing.
class VideoScene : public ScreenWithData<VideoSceneParams> {
public:
    float seconds = 0;
    Ref<Node> cards;  // of which one is drawn
    Ref<Text> countdown;
    Ref<ProgressBar> progress;
    FIELDS(Screen, seconds, cards, countdown, progress)
    void OnOpenWith(const VideoSceneParams& video) override { m_callback = video.answer; }

protected:
    void OnEnable() override;
    void OnUpdate() override;
    void OnDisable() override;  // the answer, whatever has closed it

private:
    double PlayedSeconds() const;
    AdService::Callback m_callback;
    double m_start = 0;
    int m_secondsLeft = -1;
    bool m_isClosing = false;
};
