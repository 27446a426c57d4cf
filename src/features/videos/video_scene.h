#pragma once
#include "base/ad_service.h"
#include "screens/screen.h"
#include "ui/progress_bar.h"
#include "ui/text.h"

struct Film {
    AdService::Answer answer;
    static constexpr const char* scene = "Video";
};

// A short film of the game's own: cards with advice, one after the other, until its time is over. It runs in real time,
// since battles stand still below it. Who closes it earlier gets nothing.
class VideoScene : public ScreenOf<Film> {
public:
    float seconds = 0;
    int shown = 1;    // cards in one film
    Ref<Node> cards;  // of which some are drawn
    Ref<Text> countdown;
    Ref<ProgressBar> progress;
    FIELDS(Screen, seconds, shown, cards, countdown, progress)
    void OnSet(const Film& video) override { m_answer = video.answer; }

protected:
    void OnEnable() override;
    void OnUpdate() override;
    void OnDisable() override;  // the answer, whatever has closed it

private:
    double Played() const;
    AdService::Answer m_answer;
    std::vector<Node*> m_cards;
    double m_start = 0;
    int m_card = -1, m_left = -1;
    bool m_isClosing = false;
};
