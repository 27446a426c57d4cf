#pragma once
#include "screens/ss_controller.h"
#include "ui/input_field.h"

// A player takes his game to another device: here he copies its key, there he pastes it.
class RestorePopupScene : public SSController {
public:
    Ref<InputField> key;
    FIELDS(SSController, key)
    OPERATIONS(SSController, OnCopyKeyClick, OnPasteClick, OnRestoreButtonClick)

    void OnCopyKeyClick();
    void OnPasteClick();
    void OnRestoreButtonClick();
};
