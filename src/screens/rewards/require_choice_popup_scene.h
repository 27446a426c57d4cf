#pragma once
#include "reward_item_ui.h"
#include "screens/popups.h"
#include "screens/screen.h"
#include "ui/button.h"

// Lets the player take one of two things. The answer is told when the popup has gone, whatever closed it.
class RequireChoicePopupScene : public ScreenOf<EitherOr> {
public:
    Ref<Text> contentLb;
    Ref<RewardItemUI> leftItem, rightItem;
    Ref<Button> leftBtn, rightBtn;
    FIELDS(Screen, contentLb, leftItem, rightItem, leftBtn, rightBtn)
    OPERATIONS(Screen, OnClickBtn)
    void OnSet(const EitherOr& choice) override;
    void OnClickBtn(int answer);  // an EitherOr::Answer

protected:
    void OnDisable() override;

private:
    std::function<void(EitherOr::Answer)> m_told;
    EitherOr::Answer m_answer = EitherOr::NEITHER;
};
