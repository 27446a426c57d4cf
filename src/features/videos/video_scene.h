#pragma once
#include "base/ad_service.h"
#include "screens/screen.h"
#include "ui/progress_bar.h"
#include "ui/text.h"

struct Film {
    AdService::Answer answer;
    static constexpr const char* scene = "Video";
};

// A short film of the game's own: a card with advice, with time to read it. It runs in real time,
// since battles stand still below it. Who closes it earlier gets nothing.
class VideoScene : public ScreenOf<Film> {
public:
    float seconds = 0;
    Ref<Node> cards;  // of which one is drawn
    Ref<Text> countdown;
    Ref<ProgressBar> progress;
    FIELDS(Screen, seconds, cards, countdown, progress)
    void OnSet(const Film& video) override { m_answer = video.answer; }

protected:
    void OnEnable() override;
    void OnUpdate() override;
    void OnDisable() override;  // the answer, whatever has closed it

private:
    double Played() const;
    AdService::Answer m_answer;
    double m_start = 0;
    int m_left = -1;
    bool m_isClosing = false;
};
