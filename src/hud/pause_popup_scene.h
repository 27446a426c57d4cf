#pragma once
#include "after_battle.h"
#include "screens/screen.h"

// Pauses the battle, which continues unless the player chooses to quit or restart.
class PausePopupScene : public Screen {
public:
    OPERATIONS(Screen, OnClickQuit, OnClickRestart)
    void OnClickQuit();
    void OnClickRestart();
    void OnOpen() override;

protected:
    void OnDisable() override { AfterBattle::HandleAnswer(m_answer); }

private:
    void Ask(const char* question, PopupAnswer answer);
    PopupAnswer m_answer = PopupAnswer::Resume;
};
