#pragma once
#include "toggle.h"

// What a toggle shows as its `mark` until the player touches something else: buttons behind a button, for one. Scripts
// of the driver name what is in it as if it were open.
class Dropdown : public Component {
public:
    Ref<Toggle> toggle;
    FIELDS(Component, toggle)
    void Close() {
        if (toggle) toggle->SetOn(false);
    }

protected:
    void OnUpdate() override;
    void OnDisable() override { Close(); }  // also when the whole screen goes
};
