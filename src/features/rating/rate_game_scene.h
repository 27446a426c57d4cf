#pragma once
#include "screens/ss_controller.h"

// Asks for a good word in the store, after some first victories. Who says yes or no is never asked again.
class RateGameScene : public SSController {
public:
    OPERATIONS(SSController, OnClickBtnNo, OnClickBtnYes)
    void OnShow() override;
    void OnClickBtnNo();
    void OnClickBtnYes();
};
