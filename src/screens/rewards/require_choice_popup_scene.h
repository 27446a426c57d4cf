#pragma once
#include "reward_item_ui.h"
#include "screens/popups.h"
#include "screens/screen.h"
#include "ui/button.h"

// Lets the player take one of two things. The answer is told when the popup has gone, whatever closed it.
class RequireChoicePopupScene : public Screen {
public:
    Ref<Text> contentLb;
    Ref<RewardItemUI> leftItem, rightItem;
    Ref<Button> leftBtn, rightBtn;
    FIELDS(Screen, contentLb, leftItem, rightItem, leftBtn, rightBtn)
    OPERATIONS(Screen, OnClickBtn)
    void OnSet(const std::any& data) override;  // a RequireChoicePopupData
    void OnClickBtn(int index);                 // left, right, neither

protected:
    void OnDisable() override;

private:
    std::function<void(RequireChoiceCallbackType)> m_callback;
    RequireChoiceCallbackType m_answer = RequireChoiceCallbackType::None;
};
