#pragma once
#include "player/select_item_data.h"
#include "screens/ss_controller.h"
#include "select_item_ui.h"

// One of several things, or none. What was picked before is marked.
class PickRewardScene : public SSController {
public:
    Ref<Node> things, thing;  // thing: a template with a SelectItemUI
    FIELDS(SSController, things, thing)
    OPERATIONS(SSController, Take)

    void OnSet(const std::any& data) override;  // PickRewardData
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
