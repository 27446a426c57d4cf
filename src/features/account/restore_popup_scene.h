#pragma once
#include "screens/screen.h"
#include "ui/input_field.h"

// A player takes his game to another device: here he copies its key, there he pastes it.
class RestorePopupScene : public Screen {
public:
    Ref<InputField> key;
    Ref<Text> explanation;
    Ref<Node> otherDeviceHint;  // to another device
    FIELDS(Screen, key, explanation, otherDeviceHint)
    OPERATIONS(Screen, OnCopyKeyClick, OnPasteClick, OnRestoreButtonClick)

    void OnOpen() override;
    void OnCopyKeyClick();
    void OnPasteClick();
    void OnRestoreButtonClick();
};
