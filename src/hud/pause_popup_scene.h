#pragma once
#include "screens/screen.h"

// Pauses the battle, which continues unless the player chooses to quit or restart.
class PausePopupScene : public Screen {
public:
    OPERATIONS(Screen, OnClickQuit, OnClickRestart)
    void OnClickQuit();
    void OnClickRestart();

private:
    void Ask(const char* question, const std::function<void()>& onYes);
};
