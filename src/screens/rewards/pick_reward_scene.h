#pragma once
#include "player/item_choice.h"
#include "screens/screen.h"
#include "select_item_ui.h"

// One of several things, or none. What was picked before is marked.
class PickRewardScene : public ScreenOf<ItemPick> {
public:
    Ref<Node> things, thing;  // thing: a template with a SelectItemUI
    FIELDS(Screen, things, thing)
    OPERATIONS(Screen, Take)

    void OnSet(const ItemPick& choice) override;
    void OnDisable() override;
    void Take();

private:
    void Choose(int index);
    void Mark(int index);
    ItemPick m_pick;
    std::vector<SelectItemUI*> m_cells;
    int m_picked = -1;
    bool m_isTaken = false;
};
