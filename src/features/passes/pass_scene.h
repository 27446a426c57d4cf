#pragma once
#include "features/events/live_event_scene.h"
#include "features/events/quest_page_ui.h"
#include "pass_data.h"
#include "track_ui.h"

// The screen of any pass: its track, and the daily and weekly quests that bring points.
class PassScene : public LiveEventScene {
public:
    EventType event = EventType::NONE;
    Ref<TrackUI> track;
    Ref<Text> level, points;
    Ref<ProgressBar> bar;
    std::vector<Ref<QuestPageUI>> quests;  // by period
    std::string packScene;                 // the popup that sells the pass
    FIELDS(LiveEventScene, event, track, level, points, bar, quests, packScene)

    void OnShow() override { track->ScrollToUnclaimed(); }

protected:
    LiveEventData& Data() const override { return Pass(); }
    void OnCreate() override;
    void Show() override;
    int64_t SecondsToReset(int tab) const override {
        return tab == 0 ? 0 : Pass().SecondsLeft(PassData::Period(tab - 1));
    }

private:
    PassData& Pass() const;
    void OfferPass();
};
