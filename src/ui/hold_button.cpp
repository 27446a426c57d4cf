#include "button.h"
#include "ui.h"

// A button that calls another operation when it is held for half a second.
class HoldButton : public Button {
public:
    Action hold;
    FIELDS(Button, hold)

    void OnHold(const Touch&) override {
        Ui::Get().input.CancelTouches();  // so that the release does not count as a click
        if (interactable) RunGuarded("hold", Action(hold));
    }
};
REGISTER_COMPONENT(HoldButton)
