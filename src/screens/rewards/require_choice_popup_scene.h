#pragma once
#include "reward_item_ui.h"
#include "screens/popups.h"
#include "screens/screen.h"
#include "ui/button.h"

// The player chooses one of two items. The answer is reported when the popup has closed, however it was closed.
class RequireChoicePopupScene : public ScreenWithData<TwoItemChoice> {
public:
    Ref<Text> contentLb;
    Ref<RewardItemUI> leftItem, rightItem;
    Ref<Button> leftBtn, rightBtn;
    FIELDS(Screen, contentLb, leftItem, rightItem, leftBtn, rightBtn)
    OPERATIONS(Screen, OnClickBtn)
    void OnOpenWith(const TwoItemChoice& choice) override;
    void OnClickBtn(int answer);  // a TwoItemChoice::Answer

protected:
    void OnDisable() override;

private:
    std::function<void(TwoItemChoice::Answer)> m_onAnswer;
    TwoItemChoice::Answer m_answer = TwoItemChoice::NEITHER;
};
