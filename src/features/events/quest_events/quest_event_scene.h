#pragma once
#include "features/events/live_event_scene.h"
#include "features/events/quest_page_ui.h"
#include "quest_event_data.h"

// The screen of each small event. Templates name it.
class QuestEventScene : public LiveEventScene {
public:
    EventType event = EventType::NONE;
    Ref<QuestPageUI> quests;
    FIELDS(LiveEventScene, event, quests)

protected:
    QuestEventData& Data() const override;
    void OnCreate() override;
    void Show() override { quests->Show(Data().Quests()); }
};
