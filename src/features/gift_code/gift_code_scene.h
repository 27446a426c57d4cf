#pragma once
#include "screens/screen.h"
#include "ui/input_field.h"

// Lets the player enter a gift code, and gives its gifts.
class GiftCodeScene : public Screen {
public:
    Ref<InputField> inputField;
    FIELDS(Screen, inputField)
    OPERATIONS(Screen, OnClickBtn)
    void OnClickBtn();
};
