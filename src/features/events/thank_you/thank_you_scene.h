#pragma once
#include "features/events/live_event_scene.h"

class QuestPageUI;

class ThankYouScene : public LiveEventScene {
public:
    Ref<QuestPageUI> quests;
    Ref<TimeRemainUI> untilNext;
    FIELDS(LiveEventScene, quests, untilNext)
    void Explain() override;

protected:
    LiveEventData& Data() const override;
    void Show() override;
    void OnCreate() override;
};
