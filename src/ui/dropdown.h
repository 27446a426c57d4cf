#pragma once
#include "toggle.h"

// Content that a toggle shows until the player touches something else, such as buttons behind a button. It is the
// toggle's `shownWhenOn`. Scripts of ScriptRunner can tap what is inside without opening it first.
class Dropdown : public Component {
public:
    Ref<Toggle> toggle;
    FIELDS(Component, toggle)
    void Close() {
        if (toggle) toggle->SetOn(false);
    }

protected:
    void OnUpdate() override;
    void OnDisable() override { Close(); }  // also when the whole screen closes
};
