#pragma once
#include "quest_lists.h"
#include "quest_row_ui.h"
#include "screens/remembered_index.h"
#include "screens/screen.h"
#include "screens/time_remain_ui.h"
#include "ui/toggle_group.h"

// The quest board. Daily and weekly quests are hidden until the server has told the time.
class QuestScene : public Screen {
public:
    Ref<ToggleGroup> tabs;
    std::vector<Ref<Node>> rows, badges;           // by list; rows: the parents of the cells
    std::vector<Ref<QuestRowUI>> completeAllRows;  // above the first two lists
    Ref<TimeRemainUI> clock;
    Ref<Node> rowCell, offline;  // rowCell: a template; offline: shown while a list is hidden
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
