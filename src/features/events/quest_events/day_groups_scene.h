#pragma once
#include "features/events/live_event_scene.h"

// The days with their gifts, and the quests of those that are open.
class DayGroupsScene : public LiveEventScene {
public:
    Ref<Node> days, dayCell, rows, rowCell;  // the cells are templates
    FIELDS(LiveEventScene, days, dayCell, rows, rowCell)

protected:
    LiveEventData& Data() const override;
    void Show() override;

private:
    void ShowQuests();
    void Take(int number);  // from 1
};
