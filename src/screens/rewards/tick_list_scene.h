#pragma once
#include "player/item_choice.h"
#include "screens/screen.h"
#include "select_item_ui.h"
#include "ui/button.h"
#include "ui/text.h"

// The player ticks a number of items. The ticked ones are reported when the popup closes, however it was closed.
class TickListScene : public ScreenWithData<ItemChoice> {
public:
    Ref<Text> details;
    Ref<Node> items, itemTemplate;  // itemTemplate has a SelectItemUI
    Ref<Button> takeButton;
    FIELDS(Screen, details, items, itemTemplate, takeButton)

    void OnOpenWith(const ItemChoice& choice) override;
    void OnDisable() override;

private:
    void Tick(int index);
    ItemChoice m_choice;
    std::vector<SelectItemUI*> m_cells;
    std::vector<int> m_ticked;
};
