#pragma once
#include "screens/screen.h"
#include "ui/input_field.h"

// A player takes his game to another device: here he copies its key, there he pastes it.
class RestorePopupScene : public Screen {
public:
    Ref<InputField> key;
    FIELDS(Screen, key)
    OPERATIONS(Screen, OnCopyKeyClick, OnPasteClick, OnRestoreButtonClick)

    void OnCopyKeyClick();
    void OnPasteClick();
    void OnRestoreButtonClick();
};
