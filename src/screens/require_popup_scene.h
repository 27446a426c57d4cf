#pragma once
#include "pop_up_utils.h"
#include "ss_controller.h"
#include "ui/text.h"

// A question with a yes and a no. The answer is told when the popup has gone, whatever closed it.
class RequirePopupScene : public SSController {
public:
    Ref<Text> lbTitle, lbContent, lbBtnOk, lbBtnExit;
    FIELDS(SSController, lbTitle, lbContent, lbBtnOk, lbBtnExit)
    OPERATIONS(SSController, OnClickBtn)
    void OnSet(const std::any& data) override;
    void OnClickBtn(int isOk);

protected:
    void OnDisable() override;

private:
    RequirePopupData m_data;
    bool m_isOk = false;
};
