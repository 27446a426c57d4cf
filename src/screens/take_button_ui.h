#pragma once
#include "base_button_ui.h"
#include "ui/text.h"

// Takes or buys something, and says when it has been taken.
class TakeButtonUI : public BaseButtonUI {
public:
    Ref<Text> nameLb;  // else "Label" below it
    Ref<Node> img;     // shown until it has been taken
    FIELDS(BaseButtonUI, nameLb, img)

    // Names in the player's language; without one the usual "Take" and "Taken".
    void SetData(bool isInteractable, bool isReceived, const std::string& canClickBtnName = "",
                 const std::string& receivedBtnName = "");

protected:
    void OnCreate() override { FindChildIfUnset(nameLb, "Label"); }
};
