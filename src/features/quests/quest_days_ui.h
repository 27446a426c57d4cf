#pragma once
#include "quest_row_ui.h"
#include "ui/toggle_group.h"

// Quests that open day by day: the days above, the quests of the selected day below. Quests of later days can be read
// but not claimed.
class QuestDaysUI : public Component {
public:
    Ref<ToggleGroup> days;
    Ref<Node> dayCell, rows, rowCell;  // the cells are templates
    FIELDS(Component, days, dayCell, rows, rowCell)

    Event<Quest&> claimRequested;
    void Show(const std::vector<std::vector<Quest*>>& quests, int today);  // today: from 0

protected:
    void OnCreate() override;

private:
    void Claim(Quest& quest) { claimRequested.Raise(quest); }
    void ShowDay(int day);  // from 0
    std::vector<std::vector<Ref<Quest>>> m_quests;
    int m_today = 0, m_shown = -1;
};
