#pragma once
#include "features/events/event_page_ui.h"
#include "features/quests/quest_days_ui.h"

// A tab for each of the seven days, and the quests of the selected day.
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
