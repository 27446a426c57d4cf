#pragma once
#include "popups.h"
#include "screen.h"
#include "ui/text.h"

// A question with a yes and a no. The answer is told when the popup has gone, whatever closed it.
class RequirePopupScene : public ScreenWithData<Question> {
public:
    Ref<Text> lbTitle, lbContent, lbBtnOk, lbBtnExit;
    FIELDS(Screen, lbTitle, lbContent, lbBtnOk, lbBtnExit)
    OPERATIONS(Screen, OnClickBtn)
    void OnOpenWith(const Question& question) override;
    void OnClickBtn(int isOk);

protected:
    void OnDisable() override;

private:
    std::function<void(bool)> m_answer;
    bool m_isOk = false;
};
