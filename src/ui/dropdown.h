#pragma once
#include "toggle.h"

// A menu that a toggle shows until the player touches something else. The toggle's `shownWhenOn` must name this object.
// ScriptRunner opens the menu by itself when a script taps something inside.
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
