#pragma once
#include "screens/screen.h"
#include "ui/input_field.h"

// The player types a code that he has found, and gets what it holds.
class GiftCodeScene : public Screen {
public:
    Ref<InputField> inputField;
    FIELDS(Screen, inputField)
    OPERATIONS(Screen, OnClickBtn)
    void OnClickBtn();
};
