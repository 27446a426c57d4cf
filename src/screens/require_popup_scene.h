#pragma once
#include "popups.h"
#include "screen.h"
#include "ui/text.h"

// A yes-or-no question. The answer is reported however the popup closes.
class RequirePopupScene : public ScreenWithData<Question> {
public:
    Ref<Text> lbTitle, lbContent, lbBtnOk, lbBtnExit;
    FIELDS(Screen, lbTitle, lbContent, lbBtnOk, lbBtnExit)
    OPERATIONS(Screen, OnClickBtn)
    void OnOpenWith(const Question& question) override;
    void OnClickBtn(int isOk);

protected:
    void OnDisable() override { Answer(); }

private:
    void Answer();
    std::function<void(bool)> m_answer;
    bool m_isOk = false, m_opensMain = false;
};
