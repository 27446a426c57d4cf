#pragma once
#include "features/events/event_page_ui.h"
#include "features/quests/quest_days_ui.h"

// The seven days, and the quests of the selected one.
class QuestWeekPageUI : public EventPageUI {
public:
    Ref<QuestDaysUI> quests;
    Ref<TimeRemainUI> untilNext;
    FIELDS(EventPageUI, quests, untilNext)
    void Show() override;

protected:
    void OnCreate() override;

private:
    void Claim(Quest& quest);
};
