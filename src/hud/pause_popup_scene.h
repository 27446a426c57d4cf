#pragma once
#include "popup_callback_type.h"
#include "screens/screen.h"

// Stops the battle. Its answer goes to the battle when it has gone, whatever closed it.
class PausePopupScene : public Screen {
public:
    OPERATIONS(Screen, OnClickQuit, OnClickRestart)
    void OnClickQuit();
    void OnClickRestart();
    void OnOpen() override;

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Ask(const char* question, PopupCallbackType answer);
    PopupCallbackType m_answer = PopupCallbackType::Resume;
};
