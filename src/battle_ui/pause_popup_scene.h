#pragma once
#include "frame/ss_controller.h"
#include "popup_callback_type.h"
#include "ui/button.h"

// Stops the battle. Its answer goes to the battle when it has gone, whatever closed it.
class PausePopupScene : public SSController {
public:
    std::vector<Ref<Button>> quality;  // low, medium, high
    FIELDS(SSController, quality)
    OPERATIONS(SSController, OnClickExit, OnClickQuit, OnClickRestart, OnQualitySettingsChanged)
    void OnClickExit();
    void OnClickQuit();
    void OnClickRestart();
    void OnQualitySettingsChanged(int value);
    void OnSet(const std::any& data) override;

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Ask(const char* question, PopupCallbackType answer);
    void Refresh();
    PopupCallbackType m_answer = PopupCallbackType::Exit;
};
