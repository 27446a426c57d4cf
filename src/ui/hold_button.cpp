#include "button.h"

// A button that calls something else when it is held for half a second.
class HoldButton : public Button {
public:
    Action hold;
    FIELDS(Button, hold)

    void OnHold(const Touch&) override {
        ShowPressed(false);  // so the release is no click
        if (interactable) Guard("hold", Action(hold));
    }
};
REGISTER_COMPONENT(HoldButton)
