#pragma once
#include "player/item_choice.h"
#include "screens/screen.h"
#include "select_item_ui.h"

// The player chooses one item or none. The previous choice is selected at first.
class PickRewardScene : public ScreenWithData<SingleItemChoice> {
public:
    Ref<Node> items, itemTemplate;  // itemTemplate has a SelectItemUI
    FIELDS(Screen, items, itemTemplate)
    OPERATIONS(Screen, Take)

    void OnOpenWith(const SingleItemChoice& choice) override;
    void OnDisable() override;
    void Take();

private:
    void Choose(int index);
    void Mark(int index);
    SingleItemChoice m_choice;
    std::vector<SelectItemUI*> m_cells;
    int m_picked = -1;
    bool m_isConfirmed = false;
};
