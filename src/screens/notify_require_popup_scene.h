#pragma once
#include "popups.h"
#include "screen.h"
#include "ui/text.h"

// A message with a title and, in some templates, a button. Reports whether the player pressed it.
class NotifyRequirePopupScene : public ScreenWithData<Message> {
public:
    Ref<Text> titleLb, lbText, btnNameLb;
    FIELDS(Screen, titleLb, lbText, btnNameLb)
    OPERATIONS(Screen, OnClickBtn)
    void OnOpenWith(const Message& message) override;
    void OnClickBtn();

protected:
    void OnDisable() override;

private:
    std::function<void(bool)> m_answer;
    bool m_isOk = false;
};
