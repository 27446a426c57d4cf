#pragma once
#include "reward_item_ui.h"
#include "screens/pop_up_utils.h"
#include "screens/ss_controller.h"
#include "ui/button.h"

// Lets the player take one of two things. The answer is told when the popup has gone, whatever closed it.
class RequireChoicePopupScene : public SSController {
public:
    Ref<Text> ContentLb;
    Ref<RewardItemUI> leftItem, rightItem;
    Ref<Button> leftBtn, rightBtn;
    FIELDS(SSController, ContentLb, leftItem, rightItem, leftBtn, rightBtn)
    OPERATIONS(SSController, OnClickBtn)
    void OnSet(const std::any& data) override;  // a RequireChoicePopupData
    void OnClickBtn(int index);                 // left, right, neither

protected:
    void OnDisable() override;

private:
    std::function<void(RequireChoiceCallbackType)> m_callback;
    RequireChoiceCallbackType m_answer = RequireChoiceCallbackType::None;
};
