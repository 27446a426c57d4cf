#pragma once
#include "screens/screen.h"

// Asks for a rating in the store after the first victory on some maps. Never opens again after an answer.
class RateGameScene : public Screen {
public:
    OPERATIONS(Screen, OnClickBtnNo, OnClickBtnYes)
    void OnShow() override;
    void OnClickBtnNo();
    void OnClickBtnYes();
};
