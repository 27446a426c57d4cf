#pragma once
#include "popups.h"
#include "screen.h"
#include "ui/text.h"

// A question with a yes and a no. The answer is told when the popup has gone, whatever closed it.
class RequirePopupScene : public Screen {
public:
    Ref<Text> lbTitle, lbContent, lbBtnOk, lbBtnExit;
    FIELDS(Screen, lbTitle, lbContent, lbBtnOk, lbBtnExit)
    OPERATIONS(Screen, OnClickBtn)
    void OnSet(const std::any& data) override;
    void OnClickBtn(int isOk);

protected:
    void OnDisable() override;

private:
    RequirePopupData m_data;
    bool m_isOk = false;
};
