#pragma once
#include "base_button_ui.h"
#include "ui/text.h"

// A button to take or buy something, which also shows that this has been done.
class TakeButtonUI : public BaseButtonUI {
public:
    Ref<Text> nameLb;  // by default the child "Label"
    Ref<Node> img;     // hidden once the item is taken
    FIELDS(BaseButtonUI, nameLb, img)

    // The labels are translated texts; by default "Take" and "Taken".
    void SetData(bool isInteractable, bool isReceived, const std::string& takeLabel = "",
                 const std::string& takenLabel = "");

protected:
    void OnCreate() override { FindChildIfUnset(nameLb, "Label"); }
};
