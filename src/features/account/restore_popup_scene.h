#pragma once
#include "screens/screen.h"
#include "ui/input_field.h"

// Moves a game to another device: the player copies the game's key on the old device and pastes it on the new one.
class RestorePopupScene : public Screen {
public:
    Ref<InputField> key;
    Ref<Text> explanation;
    Ref<Node> otherDeviceHint;  // hidden if backups are stored only on this device
    FIELDS(Screen, key, explanation, otherDeviceHint)
    OPERATIONS(Screen, OnCopyKeyClick, OnPasteClick, OnRestoreButtonClick)

    void OnOpen() override;
    void OnCopyKeyClick();
    void OnPasteClick();
    void OnRestoreButtonClick();
};
