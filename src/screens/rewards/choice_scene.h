#pragma once
#include "player/item_choice.h"
#include "screens/screen.h"
#include "select_item_ui.h"
#include "ui/button.h"
#include "ui/text.h"

// The player takes so many of several things, one of them as often as he likes, or each once. What he has chosen lies
// in places above; a tap there gives it back. Only the green button answers: whoever leaves has chosen nothing.
class ChoiceScene : public ScreenWithData<ItemChoice> {
public:
    Ref<Text> details;
    Ref<Node> slots, slotTemplate, items, itemTemplate;  // place and thing: templates with a SelectItemUI
    Ref<Button> takeButton;
    FIELDS(Screen, details, slots, slotTemplate, items, itemTemplate, takeButton)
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
    Gifts m_slots;  // none where one is free
    bool m_isConfirmed = false;
};
