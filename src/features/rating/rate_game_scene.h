#pragma once
#include "screens/screen.h"

// Asks for a good word in the store, after some first victories. Who says yes or no is never asked again.
class RateGameScene : public Screen {
public:
    OPERATIONS(Screen, OnClickBtnNo, OnClickBtnYes)
    void OnShow() override;
    void OnClickBtnNo();
    void OnClickBtnYes();
};
