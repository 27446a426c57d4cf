#pragma once
#include "pop_up_utils.h"
#include "ss_controller.h"
#include "ui/text.h"

// A message with a title, and perhaps one button whose press is told.
class NotifyRequirePopupScene : public SSController {
public:
    Ref<Text> titleLb, lbText, btnNameLb;
    FIELDS(SSController, titleLb, lbText, btnNameLb)
    OPERATIONS(SSController, OnClickBtn)
    void OnSet(const std::any& data) override;
    void OnClickBtn();

protected:
    void OnDisable() override;

private:
    std::function<void(bool)> m_callback;
    bool m_isOk = false;
};
