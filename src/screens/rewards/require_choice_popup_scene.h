#pragma once
#include "reward_item_ui.h"
#include "screens/popups.h"
#include "screens/screen.h"
#include "ui/button.h"

// Lets the player take one of two things. The answer is told when the popup has gone, whatever closed it.
class RequireChoicePopupScene : public ScreenWithData<TwoItemChoice> {
public:
    Ref<Text> contentLb;
    Ref<RewardItemUI> leftItem, rightItem;
    Ref<Button> leftBtn, rightBtn;
    FIELDS(Screen, contentLb, leftItem, rightItem, leftBtn, rightBtn)
    OPERATIONS(Screen, OnClickBtn)
    void OnOpenWith(const TwoItemChoice& choice) override;
    void OnClickBtn(int answer);  // an TwoItemChoice::Answer

protected:
    void OnDisable() override;

private:
    std::function<void(TwoItemChoice::Answer)> m_onAnswer;
    TwoItemChoice::Answer m_answer = TwoItemChoice::NEITHER;
};
