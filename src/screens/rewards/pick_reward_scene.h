#pragma once
#include "player/select_item_data.h"
#include "screens/screen.h"
#include "select_item_ui.h"

// One of several things, or none. What was picked before is marked.
class PickRewardScene : public ScreenOf<PickRewardData> {
public:
    Ref<Node> things, thing;  // thing: a template with a SelectItemUI
    FIELDS(Screen, things, thing)
    OPERATIONS(Screen, Take)

    void OnSet(const PickRewardData& choice) override;
    void OnDisable() override;
    void Take();

private:
    void Choose(int index);
    void Mark(int index);
    PickRewardData m_data;
    std::vector<SelectItemUI*> m_cells;
    int m_picked = -1;
    bool m_isTaken = false;
};
