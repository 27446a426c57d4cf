#pragma once
#include "screens/ss_controller.h"
#include "ui/input_field.h"

// The player types a code that he has found, and gets what it holds.
class GiftCodeScene : public SSController {
public:
    Ref<InputField> inputField;
    FIELDS(SSController, inputField)
    OPERATIONS(SSController, OnClickBtn)
    void OnClickBtn();
};
