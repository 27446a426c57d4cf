#pragma once
#include "list_item_view_ui.h"
#include "player/item_choice.h"
#include "screens/screen.h"
#include "select_item_ui.h"
#include "ui/button.h"
#include "ui/text.h"

// The player chooses a number of items, each once or several times. Chosen items fill the slots above; a tap on a slot
// removes its item. Only the confirm button reports the choice; closing the popup reports nothing.
class ChoiceScene : public ScreenWithData<ItemChoice> {
public:
    Ref<Text> details;
    Ref<Node> slots, slotTemplate, items, itemTemplate;  // both templates have a SelectItemUI
    Ref<Button> takeButton;
    Ref<ListItemViewUI> gifts;  // what comes with the chosen items; only in popups that sell them
    FIELDS(Screen, details, slots, slotTemplate, items, itemTemplate, takeButton, gifts)
    OPERATIONS(Screen, Take)

    void OnOpenWith(const ItemChoice& choice) override;
    void OnDisable() override;
    void Take();

protected:
    virtual std::string Details(int chosen) const;
    virtual void ShowChosen();
    Gifts ChosenItems() const;
    ItemChoice m_choice;

private:
    void Choose(const std::shared_ptr<BaseItem>& item);
    void PutBack(int index);
    Gifts m_slots;  // null for a free slot
    bool m_isConfirmed = false;
};
