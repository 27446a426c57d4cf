#include "button.h"
#include "ui.h"

// A button that calls something else when it is held for half a second.
class HoldButton : public Button {
public:
    Action hold;
    FIELDS(Button, hold)

    void OnHold(const Touch&) override {
        Ui::Get().input.CancelTouches();  // so the release is no click, though a held finger trembles
        if (interactable) RunGuarded("hold", Action(hold));
    }
};
REGISTER_COMPONENT(HoldButton)
