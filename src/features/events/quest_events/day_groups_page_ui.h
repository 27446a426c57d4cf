#pragma once
#include "features/events/event_page_ui.h"
#include "features/quests/quest_row_ui.h"
#include "screens/rewards/list_item_view_ui.h"
#include "screens/time_remain_ui.h"
#include "ui/toggle_group.h"

// A tab for each day, and the quests and the gift of the selected day.
class DayGroupsPageUI : public EventPageUI {
public:
    Ref<ToggleGroup> days;
    Ref<Node> dayCell, rows, rowCell;  // the cells are templates
    Ref<ListItemViewUI> gifts;
    Ref<Button> claim;
    Ref<Node> taken;
    Ref<TimeRemainUI> untilNext;
    FIELDS(EventPageUI, days, dayCell, rows, rowCell, gifts, claim, taken, untilNext)
    OPERATIONS(EventPageUI, Claim)
    void Show() override;
    void Claim();

protected:
    void OnCreate() override { days->onChanged.Add<&DayGroupsPageUI::ShowDay>(this); }

private:
    void ShowDay(int day);
    int m_day = -1, m_today = -1;
    std::vector<std::shared_ptr<Quest>> m_upcomingQuests;  // of a day that is not open yet
};

// A quest of a DayGroupsPageUI. It has no gift of its own.
class DayGroupRowUI : public QuestRowUI {
public:
    void Show(Quest& quest) override;
};
