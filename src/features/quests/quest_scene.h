#pragma once
#include "quest_lists.h"
#include "quest_row_ui.h"
#include "screens/remembered_index.h"
#include "screens/screen.h"
#include "screens/time_remain_ui.h"
#include "ui/toggle_group.h"

// The quest board. Quests of a day and a week are shown once the server has told the time.
class QuestScene : public Screen {
public:
    Ref<ToggleGroup> tabs;
    std::vector<Ref<Node>> rows, badges;           // by list; rows: where its cells stand
    std::vector<Ref<QuestRowUI>> completeAllRows;  // above the first two lists
    Ref<TimeRemainUI> clock;
    Ref<Node> rowCell, offline;  // rowCell: a template; offline: says what the lists wait for
    FIELDS(Screen, tabs, rows, badges, completeAllRows, clock, rowCell, offline)
    OPERATIONS(Screen, ShowList)

    void OnOpen() override;
    void ShowList(int list);
    void Refresh() override;

private:
    void ShowRow(QuestRowUI& row, Quest& quest);
    void Claim(Quest& quest);
    static inline RememberedIndex s_list;
};
